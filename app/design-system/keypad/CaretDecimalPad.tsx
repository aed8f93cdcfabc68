import { memo } from 'react';
import { useLatestHandler } from '../base/hooks';
import { View } from '../base/View';
import { editAtSelection, type Selection } from './editAmount';
import { KEYS, KeyButton } from './KeyButton';

type CaretDecimalPadProps = {
  value?: string;
  setValue: (value: string) => void;
  hideDecimal?: boolean;
  disabled?: boolean;
  /** Where the keys insert and delete. By default at the end. */
  selection?: Selection;
  resetSelection?: (start: number, end: number) => void;
  /** Whether the field shows a currency sign, of one character, before the value. */
  hasCurrencyPrefix?: boolean;
};

/** A keypad for a field with a caret. PINs, and amounts in a field without a caret, are typed on `DecimalPad`. */
export const CaretDecimalPad = memo(function CaretDecimalPad({
  value = '',
  setValue,
  hideDecimal = false,
  disabled = false,
  selection,
  resetSelection,
  hasCurrencyPrefix = false,
}: CaretDecimalPadProps) {
  const prefixLength = hasCurrencyPrefix ? 1 : 0;
  const isAtStart = selection !== undefined && selection.end <= prefixLength;
  const isDisabled = (key: string) => {
    if (key === '←') return disabled || value === '' || isAtStart;
    return disabled || (key === '.' && (hideDecimal || value.includes('.')));
  };
  const press = useLatestHandler((key: string) => {
    const end = value.length + prefixLength;
    const edited = editAtSelection(value, key, selection ?? { start: end, end }, prefixLength);
    setValue(edited.value);
    if (selection) resetSelection?.(edited.caret, edited.caret);
  });
  const clear = useLatestHandler(() => {
    setValue('');
    resetSelection?.(0, 0);
  });
  return (
    <View flexDirection="row" flexWrap="wrap">
      {KEYS.map(key => (
        <KeyButton
          key={key}
          label={key === '.' && hideDecimal ? '' : key}
          disabled={isDisabled(key)}
          onPress={press}
          onLongPress={key === '←' ? clear : undefined}
        />
      ))}
    </View>
  );
});
