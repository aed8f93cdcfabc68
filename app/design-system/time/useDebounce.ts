import { useEffect, useState } from 'react';
import type { DebounceOptions } from './useDebounceEffect';

/** The value, once it has stayed the same for `wait` milliseconds; until then the one before. */
export function useDebounce<Value>(value: Value, { wait }: DebounceOptions): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), wait);
    return () => clearTimeout(timer);
  }, [value, wait]);
  return settled;
}
