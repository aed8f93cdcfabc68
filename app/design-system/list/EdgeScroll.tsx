import { createContext, use, useMemo } from 'react';
import type { ScrollViewProps } from 'react-native';
import Animated, {
  measure,
  type SharedValue,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useScrollOffset,
  useSharedValue,
} from 'react-native-reanimated';

const EDGE = 56;
/** How far each step scrolls, in points. */
const STEP = 6;

interface Scroller {
  offset: SharedValue<number>;
  /** The finger's vertical position on the screen. `undefined` while nothing is dragged. */
  finger: SharedValue<number | undefined>;
}

const ScrollerContext = createContext<Scroller | undefined>(undefined);

/** A scroll view that keeps scrolling while something in it is dragged to its upper or lower edge. */
export function EdgeScrollView({ children, ...props }: Omit<ScrollViewProps, 'ref'>) {
  const view = useAnimatedRef<Animated.ScrollView>();
  const offset = useScrollOffset(view);
  const finger = useSharedValue<number | undefined>(undefined);
  // Each step changes the offset, which triggers the next step, until the end of the content.
  useAnimatedReaction(
    () => ({ y: finger.value, from: offset.value }),
    ({ y, from }) => {
      const box = y === undefined ? null : measure(view);
      if (y === undefined || !box) return;
      if (y < box.pageY + EDGE) scrollTo(view, 0, Math.max(from - STEP, 0), false);
      else if (y > box.pageY + box.height - EDGE) scrollTo(view, 0, from + STEP, false);
    },
  );
  const scroller = useMemo(() => ({ offset, finger }), [offset, finger]);
  return (
    <ScrollerContext value={scroller}>
      <Animated.ScrollView ref={view} {...props}>
        {children}
      </Animated.ScrollView>
    </ScrollerContext>
  );
}

/** The scroll state of the surrounding `EdgeScrollView`. Outside one, the offset stays 0. */
export function useScroller(): Scroller {
  const offset = useSharedValue(0);
  const finger = useSharedValue<number | undefined>(undefined);
  return use(ScrollerContext) ?? { offset, finger };
}
