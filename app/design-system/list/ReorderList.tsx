import { screen } from 'app/platform/screen';
import { type ReactNode, useEffect, useState } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  type AnimatedRef,
  measure,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestHandler } from '../base/hooks';
import { ReanimatedView, View } from '../base/View';
import { DotsSixVertical } from '../icons/DotsSixVertical';
import { SpringPreset } from '../motion/springs';
import { useSorrel } from '../theme/useSorrel';
import { useScroller } from './EdgeScroll';

/** By the rows' ids. */
type Places = Record<string, number>;

const GRIP_WIDTH = 44;
const GRIP_ICON = 20;
/** How far a grip's icon, and the lines between the rows, stay off the list's sides. */
export const REORDER_INSET = (GRIP_WIDTH - GRIP_ICON) / 2;
/** So many rows at a time are drawn ahead of those in sight. */
const AHEAD = 4;
const MOVE_MS = 200;
/** What a screen reader offers in place of a drag. */
const MOVES = [
  { name: 'up', label: 'Move up' },
  { name: 'down', label: 'Move down' },
];

interface ReorderListProps<Item> {
  items: Item[];
  toId: (item: Item) => string;
  rowHeight: number;
  /** What the row is to call when it is pressed and only its grip can do something. */
  renderRow: (item: Item, pointToGrip: () => void) => ReactNode;
  /** Says whose place a grip changes. */
  toLabel: (item: Item) => string;
  onReorder: (items: Item[]) => void;
  /** Without grips. */
  isFixed?: boolean;
  /** Lines between the rows. */
  separated?: boolean;
}

/**
 * Rows of one height, each with a grip that moves it: by a drag, or with the arrow keys. Only those in
 * sight are drawn.
 */
export function ReorderList<Item>({
  items,
  toId,
  rowHeight,
  renderRow,
  toLabel,
  onReorder,
  isFixed = false,
  separated = false,
}: ReorderListProps<Item>) {
  const view = useAnimatedRef<Animated.View>();
  const { from, to } = useRowsInSight(view, rowHeight);
  // It may be dragged far away from where it was, and has the finger or the focus.
  const [movedId, setMovedId] = useState<string>();
  const isDragging = useSharedValue(false);
  const places = useSharedValue(toPlaces(items.map(toId)));
  useEffect(() => {
    places.value = toPlaces(items.map(toId));
  }, [items, toId, places]);

  const store = useLatestHandler((now: Places) => {
    const placeOf = (item: Item) => now[toId(item)] ?? 0;
    const ordered = items.toSorted((a, b) => placeOf(a) - placeOf(b));
    if (ordered.some((item, index) => item !== items[index])) onReorder(ordered);
  });
  const shift = useLatestHandler((id: string, by: number) => {
    const place = items.findIndex(item => toId(item) === id) + by;
    setMovedId(id);
    store(move(toPlaces(items.map(toId)), id, Math.min(Math.max(place, 0), items.length - 1)));
  });

  return (
    <Animated.View ref={view} role="list" style={{ height: items.length * rowHeight }}>
      {separated && (
        <Separators
          from={from + 1}
          to={Math.min(to, items.length)}
          rowHeight={rowHeight}
          isDragging={isDragging}
        />
      )}
      {items.map((item, index) => {
        const id = toId(item);
        if ((index < from || index >= to) && id !== movedId) return null;
        return (
          <ReorderRow
            key={id}
            id={id}
            label={toLabel(item)}
            index={index}
            last={items.length - 1}
            height={rowHeight}
            places={places}
            isDragging={isDragging}
            hasGrip={!isFixed && items.length > 1}
            onDrag={setMovedId}
            onDrop={store}
            onShift={shift}
          >
            {pointToGrip => renderRow(item, pointToGrip)}
          </ReorderRow>
        );
      })}
    </Animated.View>
  );
}

/** The first row to be drawn, and the one after the last. */
function useRowsInSight(view: AnimatedRef<Animated.View>, rowHeight: number) {
  const { offset } = useScroller();
  const [first, setFirst] = useState(0);
  useAnimatedReaction(
    () => {
      // Nothing else says how far the list is from its scroller's top.
      const box = offset.value > 0 ? measure(view) : null;
      return box ? Math.max(Math.floor(-box.pageY / rowHeight / AHEAD), 0) * AHEAD : 0;
    },
    (next, last) => {
      if (next !== (last ?? 0)) scheduleOnRN(setFirst, next);
    },
  );
  const inSight = Math.ceil(screen.getSizes().window.height / rowHeight);
  return { from: Math.max(first - AHEAD, 0), to: first + inSight + 2 * AHEAD };
}

interface SeparatorsProps {
  /** The first row with one above it, and the one after the last. */
  from: number;
  to: number;
  rowHeight: number;
  isDragging: SharedValue<boolean>;
}

/** They stay where they are, and out of sight while a row passes them. */
function Separators({ from, to, rowHeight, isDragging }: SeparatorsProps) {
  const fade = useAnimatedStyle(() => ({
    opacity: withTiming(isDragging.value ? 0 : 1, { duration: MOVE_MS }),
  }));
  return (
    <ReanimatedView aria-hidden style={fade}>
      {Array.from({ length: to - from }, (_, index) => (
        <View
          key={from + index}
          position="absolute"
          left={REORDER_INSET}
          right={REORDER_INSET}
          top={(from + index) * rowHeight}
          height={1}
          backgroundColor="border-default"
        />
      ))}
    </ReanimatedView>
  );
}

const toPlaces = (ids: string[]): Places => Object.fromEntries(ids.map((id, index) => [id, index]));

/** The rows between the old place and the new one close up. */
function move(places: Places, id: string, to: number): Places {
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
  /** Its place until `places` knows it. */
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

function ReorderRow({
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
  // The list may also move under a finger that rests.
  useAnimatedReaction(
    () => (isDragged.value ? start.value + moved.value + offset.value : undefined),
    wanted => {
      if (wanted === undefined) return;
      top.value = Math.min(Math.max(wanted, 0), last * height);
      const next = Math.round(top.value / height);
      if (next !== places.value[id]) places.value = move(places.value, id, next);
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
            role="button"
            aria-label={`Move ${label}`}
            tabIndex={0}
            width={GRIP_WIDTH}
            height={height}
            alignItems="center"
            justifyContent="center"
            accessibilityActions={MOVES}
            onAccessibilityAction={({ nativeEvent: { actionName } }) =>
              onShift(id, actionName === 'up' ? -1 : 1)
            }
            onKeyDown={event => {
              const { key } = event.nativeEvent;
              if (key !== 'ArrowUp' && key !== 'ArrowDown') return;
              // The page would scroll as well.
              event.preventDefault();
              onShift(id, key === 'ArrowUp' ? -1 : 1);
              // Only browsers know keys. They scroll by themselves no further than to what gets the focus.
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
