import type { SupportedFiat } from 'kits/onramp';
import { useEffect, useState } from 'react';
import { purchaseProvider, renewPurchaseProvider } from '../../state/purchaseProviders';

/** Until somebody has said who sells for what. */
const DOLLARS: SupportedFiat = {
  fiat: { code: 'usd', name: 'US Dollar', icon: '', precision: 2 },
  precision: 2,
  supportedProvider: [],
};

const findFiat = (code: string): SupportedFiat => {
  const fiats = purchaseProvider?.supportedFiat;
  return fiats?.get(code.toLowerCase()) ?? fiats?.get('usd') ?? DOLLARS;
};

/** The currency that is paid with, at first the one that the screen was opened for. */
export function useFiat(code: string) {
  const [fiat, setFiat] = useState(() => findFiat(code));
  const [isLoading, setLoading] = useState(() => !purchaseProvider?.supportedFiat.size);
  useEffect(() => {
    // The list of tokens has looked the sellers up. Whoever comes another way does it here.
    if (purchaseProvider?.supportedFiat.size) return;
    renewPurchaseProvider()
      .then(() => purchaseProvider?.getSupportedFiat())
      .then(() => setFiat(findFiat(code)))
      .catch(error => Log.error('useFiat', error))
      .finally(() => setLoading(false));
  }, [code]);
  return { fiat, setFiat, isLoading };
}
