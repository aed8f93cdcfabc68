import type { SupportedFiat } from 'kits/onramp';
import { useState } from 'react';
import { purchaseProvider, renewPurchaseProvider } from '../../state/purchaseProviders';
import { useAnswer } from './useAnswer';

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
  const [chosen, setFiat] = useState(() =>
    purchaseProvider?.supportedFiat.size ? findFiat(code) : undefined,
  );
  const { answer } = useAnswer(code, askForFiat, 'useFiat');
  const fiat = chosen ?? answer;
  return { fiat: fiat ?? DOLLARS, setFiat, isLoading: !fiat };
}

async function askForFiat(code: string): Promise<SupportedFiat> {
  // The list of tokens has looked the sellers up. Whoever comes another way does it here.
  if (!purchaseProvider?.supportedFiat.size) {
    const isAnswered = await renewPurchaseProvider();
    if (!isAnswered && !purchaseProvider) throw new Error('Nobody says who sells');
    await purchaseProvider?.getSupportedFiat();
  }
  return findFiat(code);
}
