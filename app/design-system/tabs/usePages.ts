import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';
import { useMemoizedFn } from '../base/hooks';

/** After this long without a scroll event, the pages have settled. Browsers don't report the end of a scroll. */
const REST_MS = 100;

type PagesOptions = {
  initialIndex: number;
  width: number;
  onChangeIndex?: (index: number) => void;
};

/** The current page of several pages side by side. A swipe or `goTo` changes it. */
export function usePages({ initialIndex, width, onChangeIndex }: PagesOptions) {
  const list = useRef<ScrollViewInstance>(null);
  const [index, setIndex] = useState(initialIndex);
  // Phones jump to each new value.
  const [contentOffset] = useState({ x: initialIndex * width, y: 0 });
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
    // Otherwise the timer could change back to the previous page.
    clearTimeout(restTimer.current);
    list.current?.scrollTo({ x: next * width, animated: true });
  });
  const settle = useMemoizedFn((x: number) => {
    change(findPage(x, width));
  });

  // Scrolls to the first page on mount, and keeps the current page in place when the width changes.
  const stay = useMemoizedFn((pageWidth: number) => {
    list.current?.scrollTo({ x: index * pageWidth, animated: false });
  });
  useLayoutEffect(() => stay(width), [stay, width]);

  const listProps = {
    ref: list,
    contentOffset,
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

/** The page closest to the scroll position. Halfway between two pages, it is the first of them. */
const findPage = (x: number, width: number) => Math.ceil(x / width - 0.5);
