import { useCallback, useState } from 'react';
import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

const UNMEASURED: LayoutRectangle = { x: 0, y: 0, width: 0, height: 0 };

/** The last measured rectangle of a view, zero until then, and the handler for its `onLayout`. */
export function useLayoutRectangle({ enabled = true } = {}) {
  const [rectangle, setRectangle] = useState(UNMEASURED);
  const onLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      if (enabled) setRectangle(last => (isSame(last, layout) ? last : layout));
    },
    [enabled],
  );
  return [rectangle, onLayout] as const;
}

function isSame(a: LayoutRectangle, b: LayoutRectangle): boolean {
  return a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;
}
