import type { ReactNode } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { ReanimatedView, View } from '../base/View';
import { DotsSixVertical } from '../icons/DotsSixVertical';
import { SpringPreset } from '../motion/springs';
import { useSorrel } from '../theme/useSorrel';
import { useScroller } from './EdgeScroll';

/** The index of each row, by the row's ID. */
export type Places = Record<string, number>;

const GRIP_WIDTH = 44;
const GRIP_ICON = 20;
/** The distance of the grips' icons, and of the lines between the rows, from the list's sides. */
export const REORDER_INSET = (GRIP_WIDTH - GRIP_ICON) / 2;
export const MOVE_MS = 200;
/** Screen readers offer these actions in place of dragging. */
const MOVES = [
  { name: 'up', label: 'Move up' },
  { name: 'down', label: 'Move down' },
];

/** Moves a row to the index `to`, and the rows in between by one. */
export function movePlace(places: Places, id: string, to: number): Places {
  'worklet';
  const from = places[id] ?? 0;
  const moved: Places = {};
  for (const key in places) {
    const place = places[key] ?? 0;
    const isPassed = to > from ? place > from && place <= to : place < from && place >= to;
    moved[key] = key === id ? to : isPassed ? place - Math.sign(to - from) : place;
  }
  return moved;
}

interface ReorderRowProps {
  id: string;
  label: string;
  /** The row's index, used until `places` contains the row. */
  index: number;
  last: number;
  height: number;
  places: SharedValue<Places>;
  isDragging: SharedValue<boolean>;
  hasGrip: boolean;
  onDrag: (id: string) => void;
  onDrop: (places: Places) => void;
  onShift: (id: string, by: number) => void;
  children: (pointToGrip: () => void) => ReactNode;
}

/** A row with the grip that moves it. */
export function ReorderRow({
  id,
  label,
  index,
  last,
  height,
  places,
  isDragging,
  hasGrip,
  onDrag,
  onDrop,
  onShift,
  children,
}: ReorderRowProps) {
  const gripScale = useSharedValue(1);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: gripScale.value }] }));
  const pointToGrip = () => {
    const { common } = SpringPreset;
    gripScale.value = withSequence(withSpring(1.5, common), withSpring(1, common));
  };
  const lifted = useSorrel().colors['black-6'];
  const isDragged = useSharedValue(false);
  const top = useSharedValue(0);
  const start = useSharedValue(0);
  const moved = useSharedValue(0);
  const { offset, finger } = useScroller();
  // Depends on the list's offset too: the list may scroll while the finger rests.
  useAnimatedReaction(
    () => (isDragged.value ? start.value + moved.value + offset.value : undefined),
    wanted => {
      if (wanted === undefined) return;
      top.value = Math.min(Math.max(wanted, 0), last * height);
      const next = Math.round(top.value / height);
      if (next !== places.value[id]) places.value = movePlace(places.value, id, next);
    },
  );
  const pan = usePanGesture({
    minDistance: 0,
    onActivate: () => {
      'worklet';
      top.value = (places.value[id] ?? index) * height;
      start.value = top.value - offset.value;
      moved.value = 0;
      isDragged.value = true;
      isDragging.value = true;
      scheduleOnRN(onDrag, id);
    },
    onUpdate: ({ translationY, absoluteY }) => {
      'worklet';
      moved.value = translationY;
      finger.value = absoluteY;
    },
    onFinalize: () => {
      'worklet';
      if (!isDragged.value) return;
      isDragged.value = false;
      isDragging.value = false;
      finger.value = undefined;
      scheduleOnRN(onDrop, places.value);
    },
  });
  const style = useAnimatedStyle(() => {
    const place = (places.value[id] ?? index) * height;
    return {
      zIndex: isDragged.value ? 1 : 0,
      backgroundColor: isDragged.value ? lifted : 'transparent',
      transform: [
        { translateY: isDragged.value ? top.value : withTiming(place, { duration: MOVE_MS }) },
        { scale: withTiming(isDragged.value ? 1.02 : 1, { duration: 120 }) },
      ],
    };
  });
  return (
    <ReanimatedView
      role="listitem"
      position="absolute"
      left={0}
      right={0}
      height={height}
      flexDirection="row"
      alignItems="center"
      borderRadius="12"
      style={style}
    >
      <View flex={1}>{children(pointToGrip)}</View>
      {hasGrip && (
        <GestureDetector gesture={pan}>
          <View
            accessible
            role="button"
            aria-label={`Move ${label}`}
            tabIndex={0}
            width={GRIP_WIDTH}
            height={height}
            alignItems="center"
            justifyContent="center"
            // Draws the focus ring inside the grip: lists cut off what is beyond their edge.
            style={{ outlineOffset: -3 }}
            accessibilityActions={MOVES}
            onAccessibilityAction={({ nativeEvent: { actionName } }) =>
              onShift(id, actionName === 'up' ? -1 : 1)
            }
            onKeyDown={event => {
              const { key } = event.nativeEvent;
              if (key !== 'ArrowUp' && key !== 'ArrowDown') return;
              // Otherwise the page would scroll as well.
              event.preventDefault();
              onShift(id, key === 'ArrowUp' ? -1 : 1);
              // Only browsers call `onKeyDown`. They scroll an element into view when it gets the focus, but not when
              // it moves.
              const grip = event.currentTarget as unknown as Element;
              setTimeout(() => grip.scrollIntoView({ block: 'nearest' }), MOVE_MS);
            }}
          >
            <ReanimatedView style={pulse}>
              <DotsSixVertical size={GRIP_ICON} color="icon-subdued" />
            </ReanimatedView>
          </View>
        </GestureDetector>
      )}
    </ReanimatedView>
  );
}
