import {
  type Ref,
  type RefObject,
  useCallback,
  useImperativeHandle,
  useInsertionEffect,
  useRef,
  useState,
} from 'react';
import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

/** A function that stays the same between renders and calls the one given at the last render. */
export function useMemoizedFn<This, Arguments extends unknown[], Result>(
  fn: (this: This, ...args: Arguments) => Result,
): (this: This, ...args: Arguments) => Result {
  const latest = useRef(fn);
  useInsertionEffect(() => {
    latest.current = fn;
  });
  const [stable] = useState(
    () =>
      function (this: This, ...args: Arguments) {
        return latest.current.apply(this, args);
      },
  );
  return stable;
}

/** A function that stays the same between renders and calls the last one's handler, if any. */
export const useLatestHandler = <Arguments extends unknown[]>(
  handler: ((...args: Arguments) => void) | null | undefined,
): ((...args: Arguments) => void) => useMemoizedFn((...args: Arguments) => handler?.(...args));

/** A reference for a component's own use whose target the caller's reference reaches too. */
export function useForwardRef<Target>(
  forwarded: Ref<Target> | undefined,
  first: Target | null = null,
): RefObject<Target | null> {
  const inner = useRef<Target | null>(first);
  useImperativeHandle<Target | null, Target | null>(forwarded, () => inner.current, []);
  return inner;
}

const UNMEASURED: LayoutRectangle = { x: 0, y: 0, width: 0, height: 0 };

/**
 * The last measured rectangle of a view, zero until then, and the handler for its `onLayout`. Under other screens
 * a browser gives the view no room at all: back in sight, it has what it had.
 */
export function useLayoutRectangle({ enabled = true } = {}) {
  const [rectangle, setRectangle] = useState(UNMEASURED);
  const onLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      const isCovered = layout.width === 0 && layout.height === 0;
      if (enabled && !isCovered) setRectangle(last => (isSame(last, layout) ? last : layout));
    },
    [enabled],
  );
  return [rectangle, onLayout] as const;
}

function isSame(a: LayoutRectangle, b: LayoutRectangle): boolean {
  return a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;
}
