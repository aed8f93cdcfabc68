import { groupTyped } from 'app/amounts/formatNumbers';
import { useAppDispatch } from 'app/core/store/hooks';
import { StyledTextInput, Text, useSorrel, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { DotLoader } from 'app/design-system/shimmer/DotLoader';
import { device } from 'app/platform/device';
import { isStray } from 'kits/readNumber';
import { sanitizeNumber } from 'kits/swap';
import { type Ref, useEffect } from 'react';
import type { TextInputInstance } from 'react-native';
import { FadeInRight } from 'react-native-reanimated';
import { dexActions, Field } from '../../state/dexSlice';
import { useDexField, useDexIndependentField } from '../useDexForm';
import { useDexTokenFallback } from '../useDexTokens';
import { useIsAwaitingQuote } from '../useQuotes';
import { AmountInputPrice } from './AmountInputPrice';

const EMPTY = '0.00';
/** How many characters fit on a narrow phone, beside the amount's value. */
const AT_FULL_SIZE = 8;

interface DexAmountInputProps {
  ref?: Ref<TextInputInstance>;
  field: Field;
  value?: string;
  editable?: boolean;
  isFocused: boolean;
  onFocusChange: (isFocused: boolean) => void;
}

/** The input for the amount of one token, with the amount's value beside it. */
export const DexAmountInput = (props: DexAmountInputProps) => (
  <View height={80} flexDirection="row" alignItems="flex-end" px="16" pb="16" gap="12">
    <View flex={1}>
      <DexAmountTextInput {...props} />
    </View>
    <AmountInputPrice field={props.field} />
  </View>
);

function DexAmountTextInput({
  ref,
  field,
  value = '',
  editable = true,
  isFocused,
  onFocusChange,
}: DexAmountInputProps) {
  const { colors, textVariants } = useSorrel();
  const isAwaitingQuote = useIsAwaitingQuote();
  const isIndependent = useDexIndependentField() === field;
  const change = useChangeAmount(field, value, isIndependent);
  const { fontSize } = textVariants.h3;
  const shown = groupTyped(value);
  // A long amount gets a smaller font: if it were truncated, it would look like another amount.
  const size = { fontSize: (fontSize * AT_FULL_SIZE) / Math.max(shown.length, AT_FULL_SIZE) };
  if (isAwaitingQuote && !isIndependent) {
    return (
      <ReanimatedView entering={FadeInRight} height={44} justifyContent="center">
        <DotLoader />
      </ReanimatedView>
    );
  }
  return (
    <View height={44} justifyContent="center">
      <StyledTextInput
        ref={ref}
        accessibilityLabel={
          field === Field.TokenIn ? appLabels.dex.sellAmount : appLabels.dex.receiveAmount
        }
        keyboardType="decimal-pad"
        inputMode="decimal"
        editable={editable}
        value={value}
        placeholder={EMPTY}
        placeholderTextColor={isFocused ? colors['text-disable'] : 'transparent'}
        p="0"
        style={[
          textVariants.h3,
          size,
          device.isAndroid && { includeFontPadding: false, textAlignVertical: 'center' },
          // Not `opacity: 0`, which would hide the field from screen readers, too.
          { color: isFocused ? colors[editable ? 'text-default' : 'text-disable'] : 'transparent' },
        ]}
        underlineColorAndroid="transparent"
        onChangeText={change}
        onFocus={() => onFocusChange(true)}
        onBlur={() => onFocusChange(false)}
      />
      {!isFocused && (
        // An input shows the end of a long number, but a text shows its beginning.
        <View position="absolute" left={0} right={0} pointerEvents="none" aria-hidden>
          <Text
            variant="h3"
            numberOfLines={1}
            color={value ? 'text-default' : 'text-disable'}
            style={size}
          >
            {shown || EMPTY}
          </Text>
        </View>
      )}
    </View>
  );
}

function useChangeAmount(field: Field, value: string, isTyped: boolean) {
  const dispatch = useAppDispatch();
  const decimals = useDexTokenFallback(useDexField(field))?.currency.decimals;
  const fitting = isTyped ? sanitizeNumber(value, decimals) : value;
  useEffect(() => {
    // The user may have chosen a token with fewer decimals than the typed amount has. Then the amount is cut.
    if (fitting !== value) dispatch(dexActions.setTypingAmount({ field, amount: fitting }));
  }, [dispatch, field, value, fitting]);
  return (text: string) => {
    if (isStray(value, text)) return;
    const amount = sanitizeNumber(text, decimals);
    dispatch(dexActions.setTypingAmount({ field, amount }));
    if (!Number(amount)) dispatch(dexActions.setCurrentPairId());
  };
}
