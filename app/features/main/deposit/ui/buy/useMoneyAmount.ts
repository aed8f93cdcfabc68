import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { useState } from 'react';

/**
 * The amount of money. In each currency it starts with the least that can be paid, which the first key only
 * clears.
 */
export function useMoneyAmount(fiat: SupportedFiat, limits: PurchaseLimits | undefined) {
  const [typed, setTyped] = useState<{ fiat: SupportedFiat; text: string }>();
  const least = Math.max(limits?.minPurchaseAmount ?? 0, 0);
  const isTyped = typed?.fiat === fiat;
  const type = (text: string) => {
    const isCleared = !isTyped && least > 0;
    setTyped({ fiat, text: isCleared ? '0' : text || '0' });
  };
  return [isTyped ? typed.text : String(least), type] as const;
}
