import { ChainId } from 'kits/chains';
import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { useEffect, useMemo, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';

/**
 * How much can be paid for a token of a chain in a currency. The newest question's answer counts, and
 * nothing is known without one: the last currency's limits say nothing of this one.
 */
export function usePurchaseLimits({ fiat }: SupportedFiat, tokenSymbol: string, chainId: number) {
  const question = useMemo(() => ({ fiat, tokenSymbol, chainId }), [fiat, tokenSymbol, chainId]);
  const [answer, setAnswer] = useState<{ question: typeof question; limits?: PurchaseLimits }>();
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
      .then(limits => {
        if (!isOvertaken) setAnswer({ question, limits });
      });
    return () => {
      isOvertaken = true;
    };
  }, [question]);
  return { limits: answer?.limits, limitsLoading: answer?.question !== question };
}
