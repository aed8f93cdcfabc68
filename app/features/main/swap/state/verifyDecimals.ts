import { requireDecimals, WrongDecimalsError } from 'app/holdings/tokens/askDecimals';
import { type DexQuote, SwapError } from 'kits/swap';

/** Rejects when one of the two tokens has other decimals than the form counts in. */
export async function verifyDecimals({ params }: DexQuote): Promise<void> {
  const tokens = [params.tokenIn, params.tokenOut].filter(currency => !currency.isNative);
  try {
    await Promise.all(tokens.map(requireDecimals));
  } catch (cause) {
    if (!(cause instanceof WrongDecimalsError)) throw cause;
    throw new SwapError('WRONG_DECIMALS', { cause });
  }
}
