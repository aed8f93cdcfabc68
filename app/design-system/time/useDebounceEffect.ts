import { type DependencyList, type EffectCallback, useEffect, useState } from 'react';
import useUpdateEffect from './useUpdateEffect';

export type DebounceOptions = {
  /** Milliseconds without a change. */
  wait: number;
};

/** Runs the effect once its dependencies have stopped changing, and so also after the first show. */
export default function useDebounceEffect(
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
