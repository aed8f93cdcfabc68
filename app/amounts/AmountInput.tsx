import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { Button, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ViewProps } from 'app/design-system/base/View';
import { ArrowsDownUp } from 'app/design-system/icons/ArrowsDownUp';
import appLabels from 'app/design-system/labels/appLabels';
import { memo } from 'react';
import { groupTyped } from './formatNumbers';
import { PrettyPrice } from './PrettyPrice';

const label = appLabels.enterAmount;

export type AmountUnit = 'token' | 'fiat';

type AmountInputProps = Omit<ViewProps, 'children'> & {
  tokenValue: string;
  /** `undefined` if the token's price is unknown. Then the user can't switch to fiat. */
  fiatValue?: string;
  inputValueType: AmountUnit;
  transmission: { symbol: string; isFungible: boolean };
  fiatSymbol: string;
  onPressSwap: () => void;
  onPressMax?: () => void;
  /** Set while the maximum isn't known yet. */
  isMaxDisabled?: boolean;
};

/** Shows the typed amount in large type, with its value in the other unit below. */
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
  const unit = isFungible ? ` ${toSymbol((isToken ? symbol : fiatSymbol).toUpperCase())}` : '';
  const { fontSize, unitSize } = fitInLine(typed, unit, useWindowDimensions().width - BESIDE);
  const canSwap = isFungible && fiatValue !== undefined;
  const max = useLatestHandler(onPressMax);
  const swap = useLatestHandler(onPressSwap);
  return (
    <View minHeight={144} py="8" flexDirection="row" alignItems="center" gap="4" {...props}>
      <View width={SIDE}>{onPressMax && <MaxButton disabled={isMaxDisabled} onPress={max} />}</View>
      <View flex={1} alignItems="center" aria-live="polite">
        {/* A long amount wraps into the next line. If it were truncated, it would look like another amount. */}
        <Text
          maxWidth="100%"
          textAlign="center"
          fontFamily="WorkSans-SemiBold"
          fontVariant={['tabular-nums']}
          style={{ fontSize, lineHeight: Math.floor(fontSize * 1.1) }}
        >
          {groupTyped(typed)}
          {isFungible && <Text style={{ fontSize: unitSize }}>{unit}</Text>}
        </Text>
        {canSwap &&
          (isToken ? (
            <PrettyPrice {...OTHER}>{fiatValue}</PrettyPrice>
          ) : (
            <PrettyPrice
              {...OTHER}
              withCurrency={false}
              suffix={toSymbol(symbol.toUpperCase())}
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
/** The width of both buttons, the gaps next to them and the screen's margins. */
const BESIDE = 2 * (SIDE + 4 + 20);

const LARGEST_FONT = 32;
const SMALLEST_FONT = 12;
const LONGEST = 16;
const UNIT_SHARE = 1 / 1.6;
const SMALLEST_UNIT = 10;
/** The widths of characters, relative to the font size. Few letters are wider than `LETTER`. */
const DIGIT = 0.61;
const SEPARATOR = 0.31;
const LETTER = 0.9;

/**
 * The font sizes of the amount and its unit. They shrink with each digit, and further if both don't fit in one line.
 */
function fitInLine(typed: string, unit: string, room: number) {
  const digits = typed.replace(/\D/g, '').length;
  const amountWidth = digits * DIGIT + (groupTyped(typed).length - digits) * SEPARATOR;
  const unitWidth = unit.length * LETTER;
  const fontSize = Math.min(
    LARGEST_FONT - Math.min(typed.length, LONGEST),
    room / (amountWidth + unitWidth * UNIT_SHARE),
    (room - unitWidth * SMALLEST_UNIT) / amountWidth,
  );
  const size = Math.max(SMALLEST_FONT, Math.floor(fontSize));
  return { fontSize: size, unitSize: Math.max(SMALLEST_UNIT, Math.floor(size * UNIT_SHARE)) };
}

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
  textAlign: 'center',
  numberOfLines: undefined,
  color: 'text-subdued',
  mt: '8',
  prefix: '≈',
  prefixGap: true,
  acceptContinuousZerosAfterDot: 4,
} as const;
