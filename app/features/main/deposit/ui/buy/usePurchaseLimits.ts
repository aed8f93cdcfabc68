import { ChainId } from 'kits/chains';
import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { useEffect, useMemo, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';

/**
 * How much can be paid for a token of a chain in a currency. The newest question's answer counts, and
 * without one the last limits stay.
 */
export function usePurchaseLimits({ fiat }: SupportedFiat, tokenSymbol: string, chainId: number) {
  const question = useMemo(() => ({ fiat, tokenSymbol, chainId }), [fiat, tokenSymbol, chainId]);
  const [limits, setLimits] = useState<PurchaseLimits>();
  const [answered, setAnswered] = useState<typeof question>();
  useEffect(() => {
    let isOvertaken = false;
    const ask = async () =>
      question.chainId === ChainId.KESTREL
        ? purchaseProvider?.getFiatExchangeRange(question.fiat.code, question.tokenSymbol)
        : undefined;
    void ask()
      .catch(error => {
        Log.error('getExchangeRange', error);
        return undefined;
      })
      .then(answer => {
        if (isOvertaken) return;
        if (answer) setLimits(answer);
        setAnswered(question);
      });
    return () => {
      isOvertaken = true;
    };
  }, [question]);
  return { limits, limitsLoading: answered !== question };
}
