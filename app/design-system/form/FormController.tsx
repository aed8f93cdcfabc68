/*
 * Creates one form with react-hook-form and hands it down through `FormProvider`, so that the
 * parts inside reach it by context instead of by props.
 */
import type { ReactNode } from 'react';
import { type FieldValues, FormProvider, type UseFormProps, useForm } from 'react-hook-form';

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
export function FormController<
  Values extends FieldValues = FieldValues,
  Context = unknown,
  Result = Values,
>({ children, ...options }: FormControllerProps<Values, Context, Result>) {
  // `options` comes last, so a caller can override both defaults; an explicit `undefined` replaces
  // them too. `onChange` validates while the user types, and `all` collects every failing rule of
  // a field, not just the first.
  const form = useForm({ mode: 'onChange', criteriaMode: 'all', ...options });
  return <FormProvider {...form}>{children}</FormProvider>;
}
