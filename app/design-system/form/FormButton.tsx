import { type FieldValues, useFormContext, useFormState } from 'react-hook-form';
import { Button, type ButtonProps } from '../button/Button';

type FormButtonProps<Values extends FieldValues> = Omit<ButtonProps, 'onPress' | 'loading'> & {
  /** Called with the form's values once all of them have passed their rules. */
  onSubmit?: (values: Values) => unknown;
  /** Shows the loading state while the rules run. */
  validatingLoader?: boolean;
};

/** Submits the form. It can be pressed as soon as the last field becomes valid. */
export function FormButton<Values extends FieldValues = FieldValues>({
  onSubmit,
  validatingLoader = false,
  disabled = false,
  ...props
}: FormButtonProps<Values>) {
  const { handleSubmit } = useFormContext<Values>();
  const formState = useFormState<Values>();
  return (
    <Button
      variant="primary"
      disabled={!formState.isValid || disabled}
      // Read only on demand: who reads it is drawn twice with every letter.
      loading={validatingLoader && formState.isValidating}
      onPress={onSubmit && (() => void handleSubmit(values => onSubmit(values))())}
      {...props}
    />
  );
}
