import { Text, View } from 'app/design-system';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import type { ComponentProps } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import type { NetworkForm } from '../../rules/networkForm';

type NetworkFieldProps = Omit<
  ComponentProps<typeof DefaultTextInput>,
  'value' | 'onChange' | 'onChangeText' | 'onClear' | 'isValid' | 'errorText'
> & {
  name: keyof NetworkForm;
  label: string;
  isRequired?: boolean;
  /** An error that the form's own rules don't find, such as a node that doesn't respond. */
  fault?: string;
  /** Converts the typed text. If it returns `undefined`, the field stays as it is. */
  read?: (typed: string) => string | undefined;
  onChange?: (text: string) => void;
};

/** A field of the form with its error message. */
export function NetworkField({
  name,
  label,
  isRequired = false,
  fault,
  read = typed => typed,
  onChange,
  ...props
}: NetworkFieldProps) {
  const { control } = useFormContext<NetworkForm>();
  const { field, fieldState } = useController({ control, name });
  const error = fieldState.error?.message ?? fault;
  const change = (typed: string) => {
    const text = read(typed);
    if (text === undefined) return;
    field.onChange(text);
    onChange?.(text);
  };
  return (
    <View>
      <Text variant="body-s-strong">
        {label}
        {isRequired && ' *'}
      </Text>
      <DefaultTextInput
        accessibilityLabel={label}
        {...props}
        ref={field.ref}
        value={field.value}
        onChangeText={change}
        onBlur={event => {
          field.onBlur();
          props.onBlur?.(event);
        }}
        onClear={() => change('')}
        isValid={error === undefined}
        errorText={error}
      />
    </View>
  );
}
