import { screen } from 'app/platform/screen';
import { type ReactNode, useEffect, useState } from 'react';
import Animated, {
  type AnimatedRef,
  measure,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestHandler } from '../base/hooks';
import { ReanimatedView, View } from '../base/View';
import { Haptick } from '../touchable/Haptick';
import { useScroller } from './EdgeScroll';
import { MOVE_MS, movePlace, type Places, REORDER_INSET, ReorderRow } from './ReorderRow';

/** So many rows at a time are drawn ahead of those in sight. */
const AHEAD = 4;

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
    const ordered = [...items].sort((a, b) => placeOf(a) - placeOf(b));
    if (ordered.some((item, index) => item !== items[index])) onReorder(ordered);
  });
  const lift = useLatestHandler((id: string) => {
    setMovedId(id);
    Haptick.tremble();
  });
  const shift = useLatestHandler((id: string, by: number) => {
    const place = items.findIndex(item => toId(item) === id) + by;
    setMovedId(id);
    store(movePlace(toPlaces(items.map(toId)), id, Math.min(Math.max(place, 0), items.length - 1)));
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
            onDrag={lift}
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
