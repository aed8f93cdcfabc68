import type { SupportedFiat } from 'kits/onramp';
import { useEffect, useState } from 'react';
import { getSupportedFiat } from '../../state/getSupportedFiat';
import { getPurchaseProvider, purchaseProvider } from '../../state/purchaseProviders';

/** Until somebody has said who sells for what. */
const DOLLARS: SupportedFiat = {
  fiat: { code: 'usd', name: 'US Dollar', icon: '', precision: 2 },
  precision: 2,
  supportedProvider: [],
};

const findFiat = (code: string): SupportedFiat | undefined => purchaseProvider?.supportedFiat[code];

/** The currency that is paid with, at first the one that the screen was opened for. */
export function useFiat(code: string) {
  const [fiat, setFiat] = useState(() => findFiat(code) ?? DOLLARS);
  useEffect(() => {
    // The list of tokens has looked the sellers up. Whoever comes another way does it here.
    if (purchaseProvider) return;
    getPurchaseProvider()
      .then(getSupportedFiat)
      .then(local => setFiat(last => findFiat(code) ?? findFiat(local) ?? last))
      .catch(error => Log.error('useFiat', error));
  }, [code]);
  return [fiat, setFiat] as const;
}
