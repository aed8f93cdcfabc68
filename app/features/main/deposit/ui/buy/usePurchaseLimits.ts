/*
 * Fetches the purchase limits for a currency and token, with retries after failures.
 */
import { ChainId } from 'kits/chains';
import type { SupportedFiat } from 'kits/onramp';
import { useMemo } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';
import { useRetriedRequest } from './useRetriedRequest';

interface Question {
  fiat: SupportedFiat;
  tokenSymbol: string;
  chainId: number;
}

/** The smallest and the largest amount of money that can be paid for the token. */
export function usePurchaseLimits({ fiat, tokenSymbol, chainId }: Question) {
  // The question is compared by identity, so without the memo each render would ask again.
  const question = useMemo(() => ({ fiat, tokenSymbol, chainId }), [fiat, tokenSymbol, chainId]);
  const { answer: limits, isLoading } = useRetriedRequest(question, findLimits, 'getExchangeRange');
  return { limits, isLoading };
}

async function findLimits({ fiat, tokenSymbol, chainId }: Question) {
  // Other chains get no limits and send no request; loading still ends, with `limits` undefined.
  if (chainId !== ChainId.KESTREL) return undefined;
  return purchaseProvider?.getFiatExchangeRange(fiat.fiat.code, tokenSymbol);
}
