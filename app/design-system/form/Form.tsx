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

/** Holds a form's values and checks them. It isn't drawn again when they change. */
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

/** Shows what its function makes of the form, anew with every change of a value or a state. */
function FormAux<Values extends FieldValues = FieldValues>({ children }: FormAuxProps<Values>) {
  const form = useFormContext<Values>();
  const formState = useFormState<Values>();
  useWatch<Values>();
  return children({
    ...form,
    formState,
    getFieldState: name => form.getFieldState(name, formState),
    // The form's own `watch` would draw the whole form anew.
    watch: form.getValues as UseFormWatch<Values>,
  });
}

type FormButtonProps<Values extends FieldValues> = Omit<ButtonProps, 'onPress'> & {
  /** Called with the form's values once all of them have passed their rules. */
  onSubmit?: (values: Values) => unknown;
  /** Shows the loading state while the rules run. */
  validatingLoader?: boolean;
};

/** Submits the form. It can be pressed as soon as the last field becomes valid. */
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
      // Read only on demand: who reads it is drawn twice with every letter.
      loading={loading || (validatingLoader && formState.isValidating)}
      onPress={onSubmit && (() => void handleSubmit(values => onSubmit(values))())}
      {...props}
    />
  );
}

function FormLabel(props: ReanimatedTextProps) {
  return <ReanimatedText variant="body-s" color="text-subdued" {...props} />;
}

/** The parts of a form. All but `Controller` stand inside one. */
export const Form = {
  Controller: FormController,
  Input: FormInput,
  Label: FormLabel,
  HelpText: FormHelpText,
  Button: FormButton,
  Aux: FormAux,
};
