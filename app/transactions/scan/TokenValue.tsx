/*
 * Shows a token amount with, if known, its converted price below. The raw integer is scaled by the
 * token's decimals, and the sign and color come from `direction` alone. Amounts below
 * `MinimumAmount` can be tapped, which switches both numbers between the short and the full form.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import { BigNumber } from 'bignumber.js';
import { timeSince } from 'kits/timeSince';
import { memo, useRef, useState } from 'react';

const TAP_PAUSE_MS = 300;

type TokenValueProps = Omit<StyledTouchableOpacityProps, 'children'> & {
  /** In the smallest unit. The sign is ignored. */
  rawValue: string;
  decimals: number;
  /**
   * In US dollars, before conversion with `rate`. If either is missing, no price is shown.
   */
  usdValue?: string;
  /**
   * Without it there is no sign, but the color is the same as for "out".
   */
  direction?: 'in' | 'out';
};

/** The amount of a token. A tap shows a tiny amount in full. */
export const TokenValue = memo(function TokenValue({
  rawValue,
  decimals,
  usdValue,
  direction,
  ...props
}: TokenValueProps) {
  const rate = useAppSelector(selectExchangeRate);
  const [isExact, setExact] = useState(false);
  // A ref, since a new time needs no rendering. The 0 lets the first tap through.
  const lastTap = useRef(0);
  // For example, "-1500000" with 6 decimals becomes 1.5.
  const amount = new BigNumber(rawValue).abs().shiftedBy(-decimals);
  const isTiny = amount.lt(MinimumAmount);
  const toggle = () => {
    // An ignored tap doesn't restart the pause: after a tap at 0 ms, one at 200 ms is dropped and
    // one at 310 ms counts.
    if (timeSince(lastTap.current) < TAP_PAUSE_MS) return;
    lastTap.current = Date.now();
    setExact(!isExact);
  };
  // `props` come last, so a caller can replace `disabled` or `onPress`.
  return (
    <StyledTouchableOpacity
      alignItems="flex-end"
      disabled={!isTiny}
      {...(!isTiny && { accessibilityRole: 'none' })}
      onPress={toggle}
      {...props}
    >
      <PrettyAmount
        variant="body-s-strong"
        color={direction === 'in' ? 'text-success' : 'text-critical'}
        prefix={direction && !amount.isZero() ? (direction === 'in' ? '+' : '-') : undefined}
        nonExponential={isExact}
      >
        {amount}
      </PrettyAmount>
      {usdValue !== undefined && rate !== undefined && (
        <PrettyPrice
          variant="body-xs"
          color="text-subdued"
          prefix="≈"
          prefixGap
          nonExponential={isExact}
          acceptContinuousZerosAfterDot={isExact ? undefined : 4}
        >
          {new BigNumber(usdValue).abs().times(rate)}
        </PrettyPrice>
      )}
    </StyledTouchableOpacity>
  );
});
