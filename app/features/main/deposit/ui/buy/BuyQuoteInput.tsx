/*
 * Renders the top part of the purchase screen from props alone and keeps no state. The amount
 * comes first, then either an error or the estimated tokens, then the purchase limits. The quote
 * and the limits have separate loading flags, so each can show its own shimmer. The limits text is
 * built by describeLimits, which yields an empty string when the token isn't for sale.
 */
import { groupTyped, withCurrencySymbol } from 'app/amounts/formatNumbers';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { isForSale } from '../../rules/findPurchaseError';

const label = appLabels.buyToken;
const LARGEST_FONT = 32;
const LONGEST = 16;
const BONE = { width: 50, height: 14 };

interface BuyQuoteInputProps {
  amount: string;
  fiat: SupportedFiat;
  tokenSymbol: string;
  /**
   * Missing while there is no quote; the component then falls back to 0 and shows that number.
   */
  received?: number;
  isQuoteLoading: boolean;
  /**
   * While set, it takes the place of the whole line with the received tokens, shimmer included.
   */
  error?: string;
  limits?: PurchaseLimits;
  areLimitsLoading: boolean;
}

/** Shows the amount to pay, the tokens that the user gets for it, and the limits. */
export function BuyQuoteInput({
  amount,
  fiat: { fiat, precision },
  tokenSymbol,
  received = 0,
  isQuoteLoading,
  error,
  limits,
  areLimitsLoading,
}: BuyQuoteInputProps) {
  // Each character takes one point off the font size until LONGEST is reached, which keeps a long
  // amount on its single line. "5" gives 31, "1250.50" has 7 characters and gives 25, and 16 or
  // more characters stay at 16.
  const fontSize = LARGEST_FONT - Math.min(amount.length, LONGEST);
  return (
    <View flex={1} minHeight={120} alignItems="center" justifyContent="center" gap="8">
      <View aria-live="polite">
        <Text
          numberOfLines={1}
          fontFamily="WorkSans-SemiBold"
          fontVariant={['tabular-nums']}
          style={{ fontSize, lineHeight: Math.floor(fontSize * 1.1) }}
        >
          {`${groupTyped(amount)} ${fiat.code.toUpperCase()}`}
        </Text>
      </View>
      {error ? (
        <Text role="alert" variant="body-s" color="text-critical" textAlign="center">
          {error}
        </Text>
      ) : (
        <View flexDirection="row" alignItems="center">
          <Text color="text-subdued">{'≈\u00a0'}</Text>
          {isQuoteLoading ? (
            <Shimmer initialLayout={BONE} />
          ) : (
            <Text color="text-subdued">{received.toLocaleString('en-US')}</Text>
          )}
          <Text color="text-subdued">{` ${toSymbol(tokenSymbol).toUpperCase()}`}</Text>
        </View>
      )}
      <View
        flexDirection="row"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="center"
        minHeight={20}
        columnGap="4"
      >
        {(areLimitsLoading || isForSale(limits)) && <Text color="text-subdued">{label.limit}</Text>}
        {areLimitsLoading ? (
          <Shimmer initialLayout={BONE} />
        ) : (
          <Text color="text-subdued">{describeLimits(limits, fiat.code, precision)}</Text>
        )}
      </View>
    </View>
  );
}

function describeLimits(limits: PurchaseLimits | undefined, code: string, precision: number) {
  // Besides giving an empty text, this check rules out `undefined`, which the destructuring below
  // depends on.
  if (!isForSale(limits)) return '';
  // Returns a list so that an absent bound leaves no stray separator: a bound of -1 gives an empty
  // list, and with only a minimum the result has no " - ". A bound of 0 is still written, as "0"
  // if the formatter returns nothing.
  const write = (text: string, bound: number) =>
    bound > -1
      ? [appLabels.formatString(text, withCurrencySymbol(code, bound, precision, 0) || '0')]
      : [];
  const { minPurchaseAmount, maxPurchaseAmount } = limits;
  // Non-breaking spaces keep the limits together, so on a narrow screen the row wraps between its
  // label and this text, not inside it.
  return [...write(label.min, minPurchaseAmount), ...write(label.max, maxPurchaseAmount)]
    .join(' - ')
    .replaceAll(' ', '\u00a0');
}
