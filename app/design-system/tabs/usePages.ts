import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';
import { useMemoizedFn } from '../base/hooks';

/** Without a scroll event for this long, the pages are at rest. Browsers don't tell of it. */
const REST_MS = 100;

type PagesOptions = {
  initialIndex: number;
  width: number;
  onChangeIndex?: (index: number) => void;
};

/** The current one of some pages side by side, which a swipe or `goTo` changes. */
export function usePages({ initialIndex, width, onChangeIndex }: PagesOptions) {
  const list = useRef<ScrollViewInstance>(null);
  const [index, setIndex] = useState(initialIndex);
  const isDragged = useRef(false);
  const restTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(restTimer.current), []);

  const change = (next: number) => {
    if (next === index) return false;
    setIndex(next);
    onChangeIndex?.(next);
    return true;
  };
  const goTo = useMemoizedFn((next: number) => {
    if (!change(next)) return;
    // It would take the page before for a chosen one.
    clearTimeout(restTimer.current);
    list.current?.scrollTo({ x: next * width, animated: true });
  });
  const settle = useMemoizedFn((x: number) => {
    change(findPage(x, width));
  });

  // The first page shown, and the same page after the width has changed.
  const stay = useMemoizedFn((pageWidth: number) => {
    list.current?.scrollTo({ x: index * pageWidth, animated: false });
  });
  useLayoutEffect(() => stay(width), [stay, width]);

  const listProps = {
    ref: list,
    contentOffset: { x: initialIndex * width, y: 0 },
    onScrollBeginDrag: () => {
      isDragged.current = true;
    },
    onScrollEndDrag: () => {
      isDragged.current = false;
    },
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { x } = nativeEvent.contentOffset;
      clearTimeout(restTimer.current);
      if (!isDragged.current) restTimer.current = setTimeout(settle, REST_MS, x);
    },
  };
  return { index, goTo, listProps };
}

/** The page that a list at rest shows; exactly half way it is the one before. */
const findPage = (x: number, width: number) => Math.ceil(x / width - 0.5);
