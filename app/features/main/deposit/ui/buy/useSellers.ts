import { ChainId } from 'kits/chains';
import type { ProviderQuote, SupportedFiat } from 'kits/onramp';
import { useMemo, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';
import { useAnswer } from './useAnswer';

interface Purchase {
  fiat: SupportedFiat;
  tokenSymbol: string;
  amount: number;
  /** Where the token is wanted. */
  chainId: number;
}

const NO_SELLERS: ProviderQuote[] = [];

/** Who sells this, and the one that is chosen: whoever gives the most, until the user picks another. */
export function useSellers({ fiat, tokenSymbol, amount, chainId }: Purchase) {
  const purchase = useMemo(
    () => ({ fiat, tokenSymbol, amount, chainId }),
    [fiat, tokenSymbol, amount, chainId],
  );
  const { answer, isLoading } = useAnswer(purchase, findSellers, 'getBestProvider');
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
  // Nobody delivers anywhere else.
  if (chainId !== ChainId.KESTREL || fiat.supportedProvider.length === 0) return undefined;
  return purchaseProvider?.getBestProvider(fiat.fiat.code, tokenSymbol, amount, chainId);
}
