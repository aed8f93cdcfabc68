import type { SupportedFiat } from 'kits/onramp';
import { useState } from 'react';
import { purchaseProvider, renewPurchaseProvider } from '../../state/purchaseProviders';
import { useRetriedRequest } from './useRetriedRequest';

/** Used until the currencies of the sellers have loaded. */
const DOLLARS: SupportedFiat = {
  fiat: { code: 'usd', name: 'US Dollar', icon: '', precision: 2 },
  precision: 2,
  supportedProvider: [],
};

const findFiat = (code: string): SupportedFiat => {
  const fiats = purchaseProvider?.supportedFiat;
  return fiats?.get(code.toLowerCase()) ?? fiats?.get('usd') ?? DOLLARS;
};

/** The currency to pay with. It starts with `code`, or with US dollars if the sellers don't list that currency. */
export function useFiat(code: string) {
  const [chosen, setFiat] = useState(() =>
    purchaseProvider?.supportedFiat.size ? findFiat(code) : undefined,
  );
  const { answer } = useRetriedRequest(code, fetchFiat, 'useFiat');
  const fiat = chosen ?? answer;
  return { fiat: fiat ?? DOLLARS, setFiat, isLoading: !fiat };
}

async function fetchFiat(code: string): Promise<SupportedFiat> {
  // The token list has loaded the sellers already. If the screen was opened from elsewhere, they are loaded here.
  if (!purchaseProvider?.supportedFiat.size) {
    const isAnswered = await renewPurchaseProvider();
    if (!isAnswered && !purchaseProvider)
      throw new Error('The server did not respond, so the sellers are unknown');
    await purchaseProvider?.getSupportedFiat();
  }
  return findFiat(code);
}
