import { type Ref, type RefObject, useImperativeHandle, useRef } from 'react';

/** A reference for a component's own use whose target the caller's reference reaches too. */
export function useForwardRef<Target>(
  forwarded: Ref<Target> | undefined,
  first: Target | null = null,
): RefObject<Target | null> {
  const inner = useRef<Target | null>(first);
  useImperativeHandle<Target | null, Target | null>(forwarded, () => inner.current, []);
  return inner;
}
