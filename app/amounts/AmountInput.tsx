import { Button, Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { ArrowsDownUp } from 'app/design-system/icons/ArrowsDownUp';
import appLabels from 'app/design-system/labels/appLabels';
import { PrettyNumber } from './PrettyNumber';
import { safeNumber } from './safeNumber';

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
  return (
    <View height={144} flexDirection="row" alignItems="center" gap="8" {...props}>
      <View width={SIDE}>
        {onPressMax && (
          <Button variant="subtle" size="small" disabled={isMaxDisabled} onPress={onPressMax}>
            {label.max.toUpperCase()}
          </Button>
        )}
      </View>
      <View flex={1} alignItems="center" aria-live="polite">
        <Text
          numberOfLines={1}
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
            <PrettyNumber {...OTHER} currency={fiatSymbol.toLowerCase()}>
              {safeNumber(fiatValue)}
            </PrettyNumber>
          ) : (
            <PrettyNumber {...OTHER} suffix={shorten(symbol)} maximumFractionDigits={6}>
              {safeNumber(tokenValue)}
            </PrettyNumber>
          ))}
      </View>
      <View width={SIDE} alignItems="flex-end">
        {canSwap && (
          <Button
            $iconOnly={{ size: 40 }}
            containerProps={{ accessibilityLabel: label.switchUnit }}
            onPress={onPressSwap}
          >
            <ArrowsDownUp size={20} />
          </Button>
        )}
      </View>
    </View>
  );
}

const SIDE = 64;

const OTHER = {
  variant: 'body-s',
  color: 'text-subdued',
  mt: '8',
  prefix: '≈',
  prefixGap: true,
  acceptContinuousZerosAfterDot: 4,
  maximumFractionDigits: 2,
} as const;

const shorten = (symbol: string): string =>
  symbol.length > LONGEST_SYMBOL
    ? `${symbol.slice(0, LONGEST_SYMBOL).toUpperCase()}...`
    : symbol.toUpperCase();
