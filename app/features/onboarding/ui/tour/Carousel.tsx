/*
 * Wraps a `FlatList` as a horizontal pager that reports its page while it scrolls and can turn
 * pages by a timer. `index` is the page from which the timer goes on, and `isDragged` holds the
 * timer back during a drag or a momentum scroll. Both are refs, so changing them neither renders
 * the list nor restarts the timer.
 */
import { SCREEN_WIDTH } from 'app/design-system/screen/screenSizes';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { FlatList, type FlatListProps } from 'react-native';

const AUTO_PLAY_MS = 3000;

export interface CarouselHandle {
  scrollToIndex: (target: { index: number; animated?: boolean; viewOffset?: number }) => void;
}

/**
 * The omitted handlers are set after `props` is spread, so a caller's own would be lost without
 * notice. The drag handlers stay allowed because they are passed on.
 */
type CarouselProps<Item> = Omit<
  FlatListProps<Item>,
  'ref' | 'onScroll' | 'onMomentumScrollBegin' | 'onMomentumScrollEnd'
> & {
  ref?: Ref<CarouselHandle>;
  data: Item[];
  /** Turns the pages automatically. `true` means every three seconds; a number is the interval in milliseconds. */
  autoPlay?: boolean | number;
  /**
   * Added to `itemWidth` for the snap interval and the page offsets: with 300 and 16, page 2
   * starts at 632.
   */
  itemGap?: number;
  itemWidth?: number;
  /**
   * The scroll offset is divided by this width to find the current page.
   */
  containerWidth?: number;
  onChangeIndex?: (index: number) => void;
};

/** The next page counts as soon as half of it is visible. */
const toPageIndex = (offset: number, width: number): number => Math.round(offset / width);

/** A horizontal list that snaps to its pages. */
export function Carousel<Item>({
  ref,
  data,
  autoPlay = false,
  itemGap = 16,
  itemWidth = SCREEN_WIDTH,
  containerWidth = SCREEN_WIDTH,
  onChangeIndex,
  onScrollBeginDrag,
  onScrollEndDrag,
  ...props
}: CarouselProps<Item>) {
  const list = useRef<FlatList<Item>>(null);
  const index = useRef(0);
  const isDragged = useRef(false);
  useImperativeHandle(ref, () => ({
    scrollToIndex: target => list.current?.scrollToIndex(target),
  }));

  const count = data.length;
  useEffect(() => {
    // An empty list needs no timer, and the remainder by a count of 0 would be NaN. An interval of
    // 0 also means no autoplay.
    if (!autoPlay || count === 0) return;
    const goOn = () => {
      if (isDragged.current) return;
      // After the last page comes the first: with three pages, 2 becomes 3 % 3 = 0.
      index.current = (index.current + 1) % count;
      list.current?.scrollToIndex({ index: index.current, animated: true, viewOffset: itemGap });
    };
    const timer = setInterval(goOn, autoPlay === true ? AUTO_PLAY_MS : autoPlay);
    return () => clearInterval(timer);
  }, [autoPlay, count, itemGap]);

  return (
    <FlatList
      ref={list}
      data={data}
      horizontal
      bounces={false}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      snapToInterval={itemWidth + itemGap}
      keyboardDismissMode="interactive"
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onEndReachedThreshold={0.7}
      keyExtractor={(_item, place) => `carousel_${place}`}
      getItemLayout={(_items, place) => ({
        index: place,
        length: itemWidth + itemGap,
        offset: place * (itemWidth + itemGap),
      })}
      {...props}
      onScroll={({ nativeEvent }) => {
        const page = toPageIndex(nativeEvent.contentOffset.x, containerWidth);
        // The timer's own scrolling passes through offsets that still round to the old page.
        // Storing those would undo its step, so the page is taken over only while `isDragged` is
        // set.
        if (isDragged.current) index.current = page;
        // Runs on each scroll event, so the same page can be reported many times in a row.
        onChangeIndex?.(page);
      }}
      onScrollBeginDrag={event => {
        isDragged.current = true;
        onScrollBeginDrag?.(event);
      }}
      onScrollEndDrag={event => {
        isDragged.current = false;
        onScrollEndDrag?.(event);
      }}
      onMomentumScrollBegin={() => {
        // Lifting the finger has just cleared the flag. It is set again here so that the timer
        // also waits until the list has come to rest.
        isDragged.current = true;
      }}
      onMomentumScrollEnd={() => {
        isDragged.current = false;
      }}
    />
  );
}
