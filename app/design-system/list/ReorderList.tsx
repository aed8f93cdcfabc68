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

/** How many rows are rendered beyond those in sight. It is also the step by which the rendered range moves. */
const AHEAD = 4;

interface ReorderListProps<Item> {
  items: Item[];
  toId: (item: Item) => string;
  rowHeight: number;
  /** Call `pointToGrip` when the user presses a row that can only be moved: it makes the row's grip pulse. */
  renderRow: (item: Item, pointToGrip: () => void) => ReactNode;
  /** The item's name, for the label of its grip: "Move NAME". */
  toLabel: (item: Item) => string;
  onReorder: (items: Item[]) => void;
  /** Hides the grips. */
  isFixed?: boolean;
  /** Lines between the rows. */
  separated?: boolean;
}

/**
 * Rows of one height, each with a grip that moves it: by dragging, or with the arrow keys. Only rows in or near sight
 * are rendered.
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
  // The moved row is always rendered. It may have been dragged far from its old place, and has the finger or the focus.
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

/** The range of rows to render: from the index `from` up to, but not including, `to`. */
function useRowsInSight(view: AnimatedRef<Animated.View>, rowHeight: number) {
  const { offset } = useScroller();
  const [first, setFirst] = useState(0);
  useAnimatedReaction(
    () => {
      // Only a measurement shows how far the list is from the top of its scroll view.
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
  /** The rows with a line above them: from the index `from` up to, but not including, `to`. */
  from: number;
  to: number;
  rowHeight: number;
  isDragging: SharedValue<boolean>;
}

/** Lines between the rows. They don't move with the rows, so they are hidden during a drag. */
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
