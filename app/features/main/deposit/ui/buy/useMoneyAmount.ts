import { appendToAmount } from 'app/design-system/keypad/editAmount';
import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';
import { useState } from 'react';

/** The amount to pay. In each currency it starts with the minimum, which the first key replaces. */
export function useMoneyAmount(fiat: SupportedFiat, limits: PurchaseLimits | undefined) {
  const [typed, setTyped] = useState<{ fiat: SupportedFiat; text: string }>();
  const least = Math.max(limits?.minPurchaseAmount ?? 0, 0);
  const isTyped = typed?.fiat === fiat;
  const amount = isTyped ? typed.text : String(least);
  const type = (text: string) => {
    const isReplaced = !isTyped && least > 0;
    const entered = isReplaced ? appendToAmount('0', text.slice(amount.length)) : text;
    setTyped({ fiat, text: entered || '0' });
  };
  return [amount, type] as const;
}
