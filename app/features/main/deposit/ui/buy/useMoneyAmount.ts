import type { PurchaseLimits } from 'kits/onramp';
import { useRef, useState } from 'react';

/** The amount of money. It starts with the least that can be paid, which the first key only clears. */
export function useMoneyAmount(limits: PurchaseLimits | undefined) {
  const [amount, setAmount] = useState('0');
  const isTyped = useRef(false);
  const [lastLimits, setLastLimits] = useState(limits);
  if (limits !== lastLimits) {
    setLastLimits(limits);
    setAmount(String(Math.max(limits?.minPurchaseAmount ?? 0, 0)));
    isTyped.current = false;
  }
  const type = (text: string) => {
    const hasLeast = !isTyped.current && amount !== '0';
    setAmount(hasLeast ? '0' : text || '0');
    isTyped.current = true;
  };
  return [amount, type] as const;
}
