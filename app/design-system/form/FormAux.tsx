import type { ReactNode } from 'react';
import {
  type FieldValues,
  type UseFormReturn,
  type UseFormWatch,
  useFormContext,
  useFormState,
  useWatch,
} from 'react-hook-form';

type FormAuxProps<Values extends FieldValues> = {
  children: (form: UseFormReturn<Values>) => ReactNode;
};

/** Shows what its function makes of the form, anew with every change of a value or a state. */
export function FormAux<Values extends FieldValues = FieldValues>({
  children,
}: FormAuxProps<Values>) {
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
