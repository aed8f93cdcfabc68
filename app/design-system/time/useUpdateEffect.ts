import { type DependencyList, type EffectCallback, useEffect, useRef } from 'react';

/** An effect that doesn't run when the screen first shows, only when a dependency changes. */
export default function useUpdateEffect(effect: EffectCallback, dependencies: DependencyList) {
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
