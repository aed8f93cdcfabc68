import { useEffect, useState } from 'react';

/** How many items of a list to render by now. The number grows step by step, so that the page stays responsive. */
export function useGradually(total: number, step: number): number {
  const [count, setCount] = useState(0);
  const isComplete = count >= total;
  useEffect(() => {
    if (isComplete) return undefined;
    const timer = setTimeout(() => setCount(count + step));
    return () => clearTimeout(timer);
  }, [isComplete, count, step]);
  return Math.min(count, total);
}
