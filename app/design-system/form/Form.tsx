import type { ReactNode } from 'react';
import {
  type FieldValues,
  FormProvider,
  type UseFormProps,
  type UseFormReturn,
  type UseFormWatch,
  useForm,
  useFormContext,
  useFormState,
  useWatch,
} from 'react-hook-form';
import { ReanimatedText, type ReanimatedTextProps } from '../base/Text';
import { Button, type ButtonProps } from '../button/Button';
import { FormHelpText } from './FormHelpText';
import { FormInput } from './FormInput';

type FormOptions<Values extends FieldValues, Context, Result> = Pick<
  UseFormProps<Values, Context, Result>,
  | 'mode'
  | 'criteriaMode'
  | 'reValidateMode'
  | 'resolver'
  | 'defaultValues'
  | 'values'
  | 'resetOptions'
  | 'context'
  | 'shouldFocusError'
  | 'shouldUnregister'
  | 'shouldUseNativeValidation'
  | 'progressive'
  | 'delayError'
>;

type FormControllerProps<Values extends FieldValues, Context, Result> = FormOptions<
  Values,
  Context,
  Result
> & { children: ReactNode };

/** Holds a form's values and validates them. It doesn't re-render when they change. */
function FormController<
  Values extends FieldValues = FieldValues,
  Context = unknown,
  Result = Values,
>({ children, ...options }: FormControllerProps<Values, Context, Result>) {
  const form = useForm({ mode: 'onChange', criteriaMode: 'all', ...options });
  return <FormProvider {...form}>{children}</FormProvider>;
}

type FormAuxProps<Values extends FieldValues> = {
  children: (form: UseFormReturn<Values>) => ReactNode;
};

/** Renders its function with the form, again with every change of a value or of the form's state. */
function FormAux<Values extends FieldValues = FieldValues>({ children }: FormAuxProps<Values>) {
  const form = useFormContext<Values>();
  const formState = useFormState<Values>();
  useWatch<Values>();
  return children({
    ...form,
    formState,
    getFieldState: name => form.getFieldState(name, formState),
    // The form's own `watch` would re-render the whole form.
    watch: form.getValues as UseFormWatch<Values>,
  });
}

type FormButtonProps<Values extends FieldValues> = Omit<ButtonProps, 'onPress'> & {
  /** Called with the form's values if all of them are valid. */
  onSubmit?: (values: Values) => unknown;
  /** Shows the loading state during validation. */
  validatingLoader?: boolean;
};

/** Submits the form. It is disabled while any field is invalid. */
function FormButton<Values extends FieldValues = FieldValues>({
  onSubmit,
  validatingLoader = false,
  disabled = false,
  loading = false,
  ...props
}: FormButtonProps<Values>) {
  const { handleSubmit } = useFormContext<Values>();
  const formState = useFormState<Values>();
  return (
    <Button
      variant="primary"
      disabled={!formState.isValid || disabled}
      // Read `isValidating` only if needed: reading it causes a second render with every letter.
      loading={loading || (validatingLoader && formState.isValidating)}
      onPress={onSubmit && (() => void handleSubmit(values => onSubmit(values))())}
      {...props}
    />
  );
}

function FormLabel(props: ReanimatedTextProps) {
  return <ReanimatedText variant="body-s" color="text-subdued" {...props} />;
}

/** The parts of a form. All except `Controller` must be inside a `Controller`. */
export const Form = {
  Controller: FormController,
  Input: FormInput,
  Label: FormLabel,
  HelpText: FormHelpText,
  Button: FormButton,
  Aux: FormAux,
};
