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

/** Returns a function that stays the same between renders and calls the `fn` of the last render. */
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

/** Returns a function that stays the same between renders and calls the last render's handler, if any. */
export const useLatestHandler = <Arguments extends unknown[]>(
  handler: ((...args: Arguments) => void) | null | undefined,
): ((...args: Arguments) => void) => useMemoizedFn((...args: Arguments) => handler?.(...args));

/** A component's own ref, whose target the caller's ref gets too. */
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
 * The last measured rectangle of a view, zero until then, and the handler for its `onLayout`. Browsers report a size of
 * zero while another screen covers the view: the rectangle keeps its last size then.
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
