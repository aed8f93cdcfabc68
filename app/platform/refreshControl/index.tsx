import { useEffect, useRef } from 'react';
import { ActivityIndicator } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { RefreshControlProps } from './types';
import { watchPull } from './watchPull';

/** How far the spinner moves down, in px. Letting go there refreshes the list. */
const REACH = 72;
const SIGN_SIZE = 24;

export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
  tintColor,
  children,
}: RefreshControlProps) {
  const box = useRef<HTMLDivElement>(null);
  const pulled = useSharedValue(0);
  const latest = useRef({ refreshing, onRefresh });
  useEffect(() => {
    latest.current = { refreshing, onRefresh };
    pulled.value = withTiming(refreshing ? REACH : 0);
  }, [pulled, refreshing, onRefresh]);

  useEffect(() => {
    const list = box.current?.firstElementChild;
    if (!(list instanceof HTMLElement)) return undefined;
    return watchPull(list, {
      canPull: () => !latest.current.refreshing,
      onPull: share => {
        pulled.value = share * REACH;
      },
      onRelease: share => {
        if (share >= 1) latest.current.onRefresh();
        if (!latest.current.refreshing) pulled.value = withTiming(0);
      },
    });
  }, [pulled]);

  const slide = useAnimatedStyle(() => ({
    // A hidden spinner that keeps turning would still cost rendering time.
    display: pulled.value > 0 ? 'flex' : 'none',
    opacity: Math.min(pulled.value / REACH, 1),
    transform: [{ translateY: pulled.value - SIGN_SIZE }],
  }));
  return (
    // Has no box of its own, so it doesn't change the list's layout.
    <div ref={box} style={{ display: 'contents' }}>
      {children}
      <Animated.View
        aria-hidden={!refreshing}
        style={[
          {
            position: 'absolute',
            top: progressViewOffset,
            alignSelf: 'center',
            pointerEvents: 'none',
          },
          slide,
        ]}
      >
        <ActivityIndicator size={SIGN_SIZE} color={tintColor} />
      </Animated.View>
    </div>
  );
}
