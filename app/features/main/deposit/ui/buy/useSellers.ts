import { ChainId } from 'kits/chains';
import type { ProviderQuote, SupportedFiat } from 'kits/onramp';
import { useEffect, useMemo, useState } from 'react';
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
  const question = useMemo(
    () => ({ fiat, tokenSymbol, amount, chainId }),
    [fiat, tokenSymbol, amount, chainId],
  );
  const [answer, setAnswer] = useState<{ question: Purchase; sellers: ProviderQuote[] }>();
  const [selectedId, select] = useState<string>();
  useEffect(() => {
    let isOvertaken = false;
    void findSellers(question)
      .catch(error => {
        Log.error('getBestProvider', error);
        return undefined;
      })
      .then(found => {
        if (isOvertaken) return;
        setAnswer({ question, sellers: found?.allProviders ?? NO_SELLERS });
        select(found?.suggestedProvider.id);
      });
    return () => {
      isOvertaken = true;
    };
  }, [question]);
  const sellers = answer?.sellers ?? NO_SELLERS;
  return {
    sellers,
    selected: sellers.find(({ provider }) => provider.id === selectedId),
    isLoading: answer?.question !== question,
    select,
  };
}

async function findSellers({ fiat, tokenSymbol, amount, chainId }: Purchase) {
  // Nobody delivers anywhere else.
  if (chainId !== ChainId.KESTREL || fiat.supportedProvider.length === 0) return undefined;
  return purchaseProvider?.getBestProvider(fiat.fiat.code, tokenSymbol, amount, chainId);
}
