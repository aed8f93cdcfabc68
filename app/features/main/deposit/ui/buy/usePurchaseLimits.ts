import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { useEffect, useState } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';

/** How much can be paid for a token in a currency. The newest question's answer counts. */
export function usePurchaseLimits({ fiat }: SupportedFiat, tokenSymbol: string) {
  const [limits, setLimits] = useState<PurchaseLimits>();
  const [limitsLoading, setLoading] = useState(true);
  useEffect(() => {
    let isOvertaken = false;
    setLoading(true);
    const ask = async () => purchaseProvider?.getFiatExchangeRange(fiat.code, tokenSymbol);
    ask()
      .then(answer => isOvertaken || !answer || setLimits(answer))
      .catch(error => Log.error('getExchangeRange', error))
      .finally(() => isOvertaken || setLoading(false));
    return () => {
      isOvertaken = true;
    };
  }, [fiat, tokenSymbol]);
  return { limits, limitsLoading };
}
