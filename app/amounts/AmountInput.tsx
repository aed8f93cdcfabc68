import { Button, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ViewProps } from 'app/design-system/base/View';
import { ArrowsDownUp } from 'app/design-system/icons/ArrowsDownUp';
import appLabels from 'app/design-system/labels/appLabels';
import { memo } from 'react';
import { PrettyPrice } from './PrettyPrice';

const label = appLabels.enterAmount;
const LARGEST_FONT = 32;
const LONGEST = 16;
const LONGEST_SYMBOL = 8;

export type AmountUnit = 'token' | 'fiat';

type AmountInputProps = Omit<ViewProps, 'children'> & {
  tokenValue: string;
  /** Absent while nobody knows the token's price: then there is only one unit. */
  fiatValue?: string;
  inputValueType: AmountUnit;
  transmission: { symbol: string; isFungible: boolean };
  fiatSymbol: string;
  onPressSwap: () => void;
  onPressMax?: () => void;
  /** While the most isn't known yet. */
  isMaxDisabled?: boolean;
};

/** The amount that is being typed, large, with what it is in the other unit. */
export function AmountInput({
  tokenValue,
  fiatValue,
  inputValueType,
  transmission: { symbol, isFungible },
  fiatSymbol,
  onPressSwap,
  onPressMax,
  isMaxDisabled,
  ...props
}: AmountInputProps) {
  const isToken = inputValueType === 'token';
  const typed = (isToken ? tokenValue : fiatValue) || '0';
  const fontSize = LARGEST_FONT - Math.min(typed.length, LONGEST);
  const canSwap = isFungible && fiatValue !== undefined;
  const max = useLatestHandler(onPressMax);
  const swap = useLatestHandler(onPressSwap);
  return (
    <View minHeight={144} py="8" flexDirection="row" alignItems="center" gap="4" {...props}>
      <View width={SIDE}>{onPressMax && <MaxButton disabled={isMaxDisabled} onPress={max} />}</View>
      <View flex={1} alignItems="center" aria-live="polite">
        {/* An amount that doesn't fit goes on in the next line: one with missing digits is another. */}
        <Text
          maxWidth="100%"
          textAlign="center"
          fontFamily="WorkSans-SemiBold"
          fontVariant={['tabular-nums']}
          style={{ fontSize, lineHeight: Math.floor(fontSize * 1.1) }}
        >
          {typed}
          {isFungible && (
            <Text style={{ fontSize: Math.floor(fontSize / 1.6) }}>
              {` ${shorten(isToken ? symbol : fiatSymbol)}`}
            </Text>
          )}
        </Text>
        {canSwap &&
          (isToken ? (
            <PrettyPrice {...OTHER}>{fiatValue}</PrettyPrice>
          ) : (
            <PrettyPrice
              {...OTHER}
              withCurrency={false}
              suffix={shorten(symbol)}
              maximumFractionDigits={6}
            >
              {tokenValue}
            </PrettyPrice>
          ))}
      </View>
      <View width={SIDE} alignItems="flex-end">
        {canSwap && <SwapButton onPress={swap} />}
      </View>
    </View>
  );
}

const SIDE = 52;

const MaxButton = memo(function MaxButton(props: { disabled?: boolean; onPress: () => void }) {
  return (
    <Button variant="subtle" size="small" px="8" {...props}>
      {label.max.toUpperCase()}
    </Button>
  );
});

const SwapButton = memo(function SwapButton({ onPress }: { onPress: () => void }) {
  return (
    <Button $iconOnly accessibilityLabel={label.switchUnit} onPress={onPress}>
      <ArrowsDownUp size={20} />
    </Button>
  );
});

const OTHER = {
  variant: 'body-s',
  color: 'text-subdued',
  mt: '8',
  prefix: '≈',
  prefixGap: true,
  acceptContinuousZerosAfterDot: 4,
} as const;

const shorten = (symbol: string): string =>
  symbol.length > LONGEST_SYMBOL
    ? `${symbol.slice(0, LONGEST_SYMBOL).toUpperCase()}...`
    : symbol.toUpperCase();
