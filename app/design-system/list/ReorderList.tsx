import { type ReactNode, useEffect } from 'react';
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
import { useLatestHandler } from '../base/hooks';
import { ReanimatedView, StyledPressable, View } from '../base/View';
import { DotsSixVertical } from '../icons/DotsSixVertical';
import { SpringPreset } from '../motion/springs';
import { useSorrel } from '../theme/useSorrel';
import { useScroller } from './EdgeScroll';

/** By the rows' ids. */
type Places = Record<string, number>;

const GRIP_SIZE = 44;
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
  renderRow: (item: Item) => ReactNode;
  /** Says whose place a grip changes. */
  toLabel: (item: Item) => string;
  onReorder: (items: Item[]) => void;
  /** Lines between the rows. */
  separated?: boolean;
  /** A press on a row points to its grip. */
  pointsToGrip?: boolean;
}

/** Rows of one height, each with a grip that moves it: by a drag, or with the arrow keys. */
export function ReorderList<Item>({
  items,
  toId,
  rowHeight,
  renderRow,
  toLabel,
  onReorder,
  separated = false,
  pointsToGrip = false,
}: ReorderListProps<Item>) {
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
    const from = items.findIndex(item => toId(item) === id);
    const to = Math.min(Math.max(from + by, 0), items.length - 1);
    store(move(toPlaces(items.map(toId)), id, to));
  });

  return (
    <View role="list" height={items.length * rowHeight}>
      {separated && (
        <Separators count={items.length - 1} rowHeight={rowHeight} isDragging={isDragging} />
      )}
      {items.map((item, index) => (
        <ReorderRow
          key={toId(item)}
          id={toId(item)}
          label={toLabel(item)}
          index={index}
          last={items.length - 1}
          height={rowHeight}
          places={places}
          isDragging={isDragging}
          pointsToGrip={pointsToGrip}
          onDrop={store}
          onShift={shift}
        >
          {renderRow(item)}
        </ReorderRow>
      ))}
    </View>
  );
}

interface SeparatorsProps {
  count: number;
  rowHeight: number;
  isDragging: SharedValue<boolean>;
}

/** They stay where they are, and out of sight while a row passes them. */
function Separators({ count, rowHeight, isDragging }: SeparatorsProps) {
  const fade = useAnimatedStyle(() => ({
    opacity: withTiming(isDragging.value ? 0 : 1, { duration: MOVE_MS }),
  }));
  return (
    <ReanimatedView aria-hidden style={fade}>
      {Array.from({ length: count }, (_, index) => (
        <View
          key={index}
          position="absolute"
          left={0}
          right={0}
          top={(index + 1) * rowHeight}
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
  pointsToGrip: boolean;
  onDrop: (places: Places) => void;
  onShift: (id: string, by: number) => void;
  children: ReactNode;
}

function ReorderRow({
  id,
  label,
  index,
  last,
  height,
  places,
  isDragging,
  pointsToGrip,
  onDrop,
  onShift,
  children,
}: ReorderRowProps) {
  const gripScale = useSharedValue(1);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: gripScale.value }] }));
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
      {pointsToGrip ? (
        <StyledPressable
          flex={1}
          focusable={false}
          onPress={() => {
            const { common } = SpringPreset;
            gripScale.value = withSequence(withSpring(1.5, common), withSpring(1, common));
          }}
        >
          {children}
        </StyledPressable>
      ) : (
        <View flex={1}>{children}</View>
      )}
      {last > 0 && (
        <GestureDetector gesture={pan}>
          <View
            role="button"
            aria-label={`Move ${label}`}
            tabIndex={0}
            width={GRIP_SIZE}
            height={GRIP_SIZE}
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
            }}
          >
            <ReanimatedView style={pulse}>
              <DotsSixVertical size={20} color="icon-subdued" />
            </ReanimatedView>
          </View>
        </GestureDetector>
      )}
    </ReanimatedView>
  );
}
