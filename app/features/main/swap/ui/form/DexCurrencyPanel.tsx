import { StyledPressable, View } from 'app/design-system';
import { memo, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import type { Field } from '../../state/dexSlice';
import { openDexTokenList } from '../tokens/openDexTokenList';
import { useHasToken } from '../useDexForm';
import { DexAmountInput } from './DexAmountInput';
import { DexCurrencySelector } from './DexCurrencySelector';

interface DexCurrencyPanelProps {
  field: Field;
  value?: string;
  editable?: boolean;
}

/** One side of the swap. A press anywhere on it goes to the next input: the choice of a token, or the amount. */
export const DexCurrencyPanel = memo(function DexCurrencyPanel({
  field,
  ...amount
}: DexCurrencyPanelProps) {
  const input = useRef<TextInputInstance>(null);
  const hasToken = useHasToken(field);
  const [isFocused, setFocused] = useState(false);
  return (
    <StyledPressable
      // Keyboards and screen readers use the controls in it.
      accessible={false}
      focusable={false}
      borderRadius="card"
      borderWidth={1}
      borderColor={isFocused ? 'border-secondary-hover' : 'transparent'}
      backgroundColor="surface-secondary-default"
      onPress={() => (hasToken ? input.current?.focus() : openDexTokenList(field))}
    >
      <DexCurrencySelector field={field} />
      {hasToken && (
        <>
          <View height={1} mx="16" backgroundColor="border-default" />
          <DexAmountInput
            ref={input}
            field={field}
            isFocused={isFocused}
            onFocusChange={setFocused}
            {...amount}
          />
        </>
      )}
    </StyledPressable>
  );
});
