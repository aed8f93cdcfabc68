import { Text, View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import type { ViewProps } from 'app/design-system/base/View';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { PriceDown } from 'app/design-system/icons/PriceDown';
import { PriceUp } from 'app/design-system/icons/PriceUp';
import { memo } from 'react';
import { safeNumber } from './safeNumber';

/** The change in per cent, or `null` if one of the values is unknown. */
export const percentChangeCalc = (to?: number | null, from?: number | null): number | null =>
  to == null || from == null ? null : ((to - from) / from) * 100;

/** Doesn't use `Intl.NumberFormat`: creating one for each row takes longer than rendering the rest of the row. */
function formatDigits(value: number, minimumFractionDigits = 0): string {
  const size = safeNumber(value).abs().dp(2);
  return size.isNaN() ? '0.00' : size.toFormat(Math.max(size.dp() ?? 0, minimumFractionDigits));
}

type AssetPercentChangeProps = ViewProps & {
  /** In per cent. Its sign isn't shown: colour and arrow follow `stonk`. */
  value: number;
  /** The price has risen. */
  stonk?: boolean;
  prefix?: string;
  suffix?: string;
  indicatorSize?: number;
  minimumFractionDigits?: number;
  labelProps?: TextProps;
};

export function AssetPercentChange({
  value,
  stonk = false,
  prefix = '',
  suffix = '%',
  indicatorSize = 16,
  minimumFractionDigits,
  labelProps,
  ...props
}: AssetPercentChangeProps) {
  const color = value === 0 ? 'text-subdued' : stonk ? 'text-success' : 'text-critical';
  const digits = formatDigits(value, minimumFractionDigits);
  return (
    // An almost worthless token can rise by a huge percentage, which is truncated to the available width.
    <View flexDirection="row" alignItems="center" flexShrink={1} {...props}>
      {value !== 0 && <Arrow isUp={stonk} size={indicatorSize} color={color} />}
      <Text
        testID="assetpercentchange"
        variant="body-m-strong"
        fontVariant={['tabular-nums']}
        color={color}
        numberOfLines={1}
        flexShrink={1}
        {...labelProps}
      >
        {`${prefix}${digits}${suffix}`}
      </Text>
    </View>
  );
}

/** Memoised, since most updates keep the direction. */
const Arrow = memo(function Arrow({ isUp, ...props }: IconProps & { isUp: boolean }) {
  const Icon = isUp ? PriceUp : PriceDown;
  return (
    <View mt="2" role="img" aria-label={isUp ? 'Up' : 'Down'}>
      <Icon {...props} />
    </View>
  );
});
