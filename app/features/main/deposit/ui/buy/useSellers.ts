import { ChainId } from 'kits/chains';
import type { ProviderQuote, SupportedFiat } from 'kits/onramp';
import { useMemo, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';
import { useRetriedRequest } from './useRetriedRequest';

interface Purchase {
  fiat: SupportedFiat;
  tokenSymbol: string;
  amount: number;
  /** The chain on which the user wants the token. */
  chainId: number;
}

const NO_SELLERS: ProviderQuote[] = [];

/** The sellers and their offers. The best offer is selected until the user picks another. */
export function useSellers({ fiat, tokenSymbol, amount, chainId }: Purchase) {
  const purchase = useMemo(
    () => ({ fiat, tokenSymbol, amount, chainId }),
    [fiat, tokenSymbol, amount, chainId],
  );
  const { answer, isLoading } = useRetriedRequest(purchase, findSellers, 'getBestProvider');
  const [pick, setPick] = useState<{ purchase: Purchase; id: string }>();
  const selectedId = pick?.purchase === purchase ? pick.id : answer?.suggestedProvider.id;
  const sellers = answer?.allProviders ?? NO_SELLERS;
  return {
    sellers,
    selected: sellers.find(({ provider }) => provider.id === selectedId),
    isLoading,
    select: (id: string) => setPick({ purchase, id }),
  };
}

async function findSellers({ fiat, tokenSymbol, amount, chainId }: Purchase) {
  // All sellers deliver only on the Kestrel chain.
  if (chainId !== ChainId.KESTREL || fiat.supportedProvider.length === 0) return undefined;
  return purchaseProvider?.getBestProvider(fiat.fiat.code, tokenSymbol, amount, chainId);
}
