/*
 * Binds a text input to one field of a react-hook-form form. The controller supplies the value,
 * the ref and the error, while typing and blurring are reported to the form first and then to the
 * caller's own handlers. Components at the input's ends are functions, called with the
 * controller's state merged with the input's focus and colour.
 */
import type { ReactNode } from 'react';
import { type UseControllerProps, type UseControllerReturn, useController } from 'react-hook-form';
import type { SharedValue } from 'react-native-reanimated';
import { TextInput, type TextInputProps } from '../input/TextInput';

type FieldState = UseControllerReturn & { focused: SharedValue<boolean>; color: string };

type Accessory = (state: FieldState) => ReactNode;

type FormInputProps = Omit<TextInputProps, 'id' | 'prefixComponent' | 'suffixComponent'> &
  Pick<UseControllerProps, 'rules' | 'shouldUnregister'> & {
    /** The name of the form field. */
    id: string;
    prefixComponent?: Accessory;
    suffixComponent?: Accessory;
  };

/** A text field of a form, red while its value is invalid. Typing re-renders no other part of the form. */
export function FormInput({
  id,
  rules,
  defaultValue,
  shouldUnregister,
  onChangeText,
  onBlur,
  prefixComponent,
  suffixComponent,
  ...props
}: FormInputProps) {
  // No `control` is passed, so the form must be provided by a `FormProvider` further up.
  const controller = useController({ name: id, rules, defaultValue, shouldUnregister });
  const { field, fieldState } = controller;

  // Stays undefined without an accessory, so the input isn't handed a function that renders
  // nothing.
  const withField = (accessory: Accessory | undefined) =>
    accessory &&
    ((input: Pick<FieldState, 'focused' | 'color'>) => accessory({ ...controller, ...input }));

  return (
    <TextInput
      ref={field.ref}
      value={field.value ?? ''}
      critical={Boolean(fieldState.error?.message)}
      prefixComponent={withField(prefixComponent)}
      suffixComponent={withField(suffixComponent)}
      {...props}
      onChangeText={text => {
        // The form takes the text first, so a caller's handler that reads the form's values finds
        // the new one.
        field.onChange(text);
        onChangeText?.(text);
      }}
      onBlur={event => {
        field.onBlur();
        onBlur?.(event);
      }}
    />
  );
}
