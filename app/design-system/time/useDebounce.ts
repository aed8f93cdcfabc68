import { type DependencyList, type EffectCallback, useEffect, useRef, useState } from 'react';

/** The last value that has stayed the same for `wait` milliseconds. At first, the initial value. */
export function useDebounce<Value>(value: Value, { wait }: DebounceOptions): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), wait);
    return () => clearTimeout(timer);
  }, [value, wait]);
  return settled;
}

type DebounceOptions = {
  /** Milliseconds without a change. */
  wait: number;
};

/** Runs the effect once its dependencies have stopped changing, also after the first render. */
export function useDebounceEffect(
  effect: EffectCallback,
  dependencies: DependencyList,
  { wait }: DebounceOptions,
) {
  const [settledTimes, setSettledTimes] = useState(0);
  useEffect(
    () => {
      const timer = setTimeout(() => setSettledTimes(last => last + 1), wait);
      return () => clearTimeout(timer);
    },
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them.
    dependencies,
  );
  useUpdateEffect(effect, [settledTimes]);
}

/** An effect that runs when a dependency changes, but not after the first render. */
export function useUpdateEffect(effect: EffectCallback, dependencies: DependencyList) {
  const isFirst = useRef(true);
  useEffect(
    () => {
      if (isFirst.current) isFirst.current = false;
      else return effect();
    },
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them.
    dependencies,
  );
}
