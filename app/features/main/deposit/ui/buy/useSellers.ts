import { ChainId } from 'kits/chains';
import type { ProviderQuote, SupportedFiat } from 'kits/onramp';
import { useEffect, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';

interface Purchase {
  fiat: SupportedFiat;
  tokenSymbol: string;
  amount: number;
  /** Where the token is wanted. */
  chainId: number;
}

const NO_SELLERS: ProviderQuote[] = [];

/** Who sells this, and the one that is chosen: at first whoever gives the most. The newest answer counts. */
export function useSellers({ fiat, tokenSymbol, amount, chainId }: Purchase) {
  const [sellers, setSellers] = useState(NO_SELLERS);
  const [selectedId, setSelectedId] = useState<string>();
  const [isLoading, setLoading] = useState(true);
  useEffect(() => {
    let isOvertaken = false;
    setLoading(true);
    const ask = async () => {
      // Nobody delivers anywhere else.
      if (chainId !== ChainId.KESTREL) return undefined;
      return purchaseProvider?.getBestProvider(fiat.fiat.code, tokenSymbol, amount, chainId);
    };
    void ask()
      .catch(error => {
        Log.error('getBestProvider', error);
        return undefined;
      })
      .then(answer => {
        if (isOvertaken) return;
        setSellers(answer?.allProviders ?? NO_SELLERS);
        setSelectedId(answer?.suggestedProvider.id);
        setLoading(false);
      });
    return () => {
      isOvertaken = true;
    };
  }, [fiat, tokenSymbol, amount, chainId]);
  return {
    sellers,
    selected: sellers.find(({ provider }) => provider.id === selectedId),
    isLoading,
    select: setSelectedId,
  };
}
