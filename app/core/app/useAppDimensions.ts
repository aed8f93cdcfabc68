/*
 * Carries the sizes that the platform reports into the store, from which the two selector hooks
 * read them. `useAppDimensions` compares each report with the stored sizes and dispatches only
 * what differs.
 */
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { screen } from 'app/platform/screen';
import type { Size } from 'app/platform/screen/types';
import { useEffect, useMemo, useRef } from 'react';
import { updateScreenDimensions, updateWindowDimensions } from './appSlice';

export const useWindowDimensions = () => useAppSelector(state => state.app.windowDimensions);

export const useScreenDimensions = () => useAppSelector(state => state.app.screenDimensions);

const isSame = (a: Size, b: Size) => a.width === b.width && a.height === b.height;

/** Keeps the sizes of the window and the screen in the store up to date. Only the root component calls it. */
export function useAppDimensions() {
  const dispatch = useAppDispatch();
  const windowSize = useWindowDimensions();
  const screenSize = useScreenDimensions();
  // Keeps the returned object the same until one of the sizes changes.
  const stored = useMemo(
    () => ({ window: windowSize, screen: screenSize }),
    [windowSize, screenSize],
  );
  // The effect subscribes once, so its listener would keep comparing with the sizes of the first
  // render. Through the ref, it sees those of the latest.
  const latest = useRef(stored);
  latest.current = stored;

  useEffect(
    () =>
      screen.subscribe(sizes => {
        const { current } = latest;
        if (!isSame(sizes.window, current.window)) dispatch(updateWindowDimensions(sizes.window));
        if (!isSame(sizes.screen, current.screen)) dispatch(updateScreenDimensions(sizes.screen));
      }),
    [dispatch],
  );
  return stored;
}
