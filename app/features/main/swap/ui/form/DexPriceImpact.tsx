/*
 * Reads the price impact from the current quote and renders it as a percentage with at most two
 * decimals.
 */
import { PrettyNumber } from 'app/amounts/PrettyNumber';
import { Text } from 'app/design-system';
import { useQuoted } from '../useQuotes';

const LEAST_SHOWN = 0.01;

/** How far the swap itself moves the price against the user. */
export function DexPriceImpact() {
  const percent = useQuoted(
    ({ priceImpact }) => priceImpact && Number(priceImpact.value.toSignificant()),
  );
  // An impact of 0.01 or less, negative ones included, becomes the fixed text "< 0.01%", while 0.5
  // goes on to the signed form below.
  if (percent !== undefined && percent <= LEAST_SHOWN) {
    return <Text textAlign="right">{`< ${LEAST_SHOWN}%`}</Text>;
  }
  return (
    <PrettyNumber
      variant="body-s"
      textAlign="right"
      prefix={percent === undefined ? '~' : '~ -'}
      suffix="%"
      suffixGap={false}
      maximumFractionDigits={2}
      removeTrailingZeros
    >
      {percent}
    </PrettyNumber>
  );
}
