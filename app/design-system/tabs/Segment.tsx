import { memo } from 'react';
import { FadeIn, useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { useLayoutRectangle } from '../base/hooks';
import { pressBySpace } from '../base/pressByKey';
import { Text, type TextProps } from '../base/Text';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { StyledTouchableOpacity } from '../touchable/StyledTouchableOpacity';

/** The space between the items, and around them. */
const SEGMENT_GAP = 4;

type SegmentItemConfig = 'auto-fill' | { width: number };

/** The width of each item, and the distance of each from the first one. */
export function layoutSegment(count: number, width: number, itemConfig: SegmentItemConfig) {
  const itemWidth =
    itemConfig === 'auto-fill'
      ? Math.floor((width - (count + 1) * SEGMENT_GAP) / count)
      : itemConfig.width;
  const offsets = Array.from({ length: count }, (_, index) => index * (itemWidth + SEGMENT_GAP));
  return { itemWidth, offsets };
}

export const SEGMENT_CONTAINER_HEIGHT = 34;

const BORDER = 1;
const HIGHLIGHT_SPRING = { mass: 0.1, damping: 10, stiffness: 188 };
// No slop to the sides: it would overlap the other items.
const ITEM_HIT_SLOP = { top: 12, bottom: 12 };

type SegmentItem = { value: string; title: string };

export type SegmentProps = Omit<ReanimatedViewProps, 'children'> & {
  items: SegmentItem[];
  activedIndex: number;
  onChangeIndex: (index: number) => void;
  itemConfig?: SegmentItemConfig;
  /** The width to divide among the items. By default the control measures itself. */
  containerWidth?: number;
  labelStyle?: TextProps;
};

/** A choice between a few titles, with a highlight that slides to the chosen one. */
export const Segment = memo(function Segment({
  items,
  activedIndex,
  onChangeIndex,
  itemConfig = 'auto-fill',
  containerWidth,
  labelStyle,
  ...props
}: SegmentProps) {
  const [measured, onLayout] = useLayoutRectangle({
    enabled: containerWidth === undefined && itemConfig === 'auto-fill',
  });
  const width = containerWidth ?? measured.width;
  const { itemWidth, offsets } = layoutSegment(items.length, width, itemConfig);

  return (
    <ReanimatedView
      entering={FadeIn}
      role="tablist"
      flexDirection="row"
      height={SEGMENT_CONTAINER_HEIGHT}
      borderWidth={BORDER}
      borderColor="border-default"
      onLayout={onLayout}
      {...props}
      style={[{ padding: SEGMENT_GAP - BORDER, gap: SEGMENT_GAP, borderRadius: 10 }, props.style]}
    >
      {itemWidth > 0 && <Highlight width={itemWidth} offset={offsets[activedIndex] ?? 0} />}
      {items.map(({ title }, index) => {
        const isActive = index === activedIndex;
        const press = () => onChangeIndex(index);
        return (
          <StyledTouchableOpacity
            key={`segment_item_${index}`}
            accessibilityRole="tab"
            aria-selected={isActive}
            width={Math.max(itemWidth, 0)}
            alignItems="center"
            justifyContent="center"
            hitSlop={ITEM_HIT_SLOP}
            onPress={press}
            {...pressBySpace(press)}
          >
            <Text
              variant="body-s"
              numberOfLines={1}
              textAlign="center"
              color={isActive ? 'text-on-secondary' : 'text-on-subdued'}
              {...labelStyle}
              style={[{ fontVariant: ['tabular-nums'] }, labelStyle?.style]}
            >
              {title}
            </Text>
          </StyledTouchableOpacity>
        );
      })}
    </ReanimatedView>
  );
});

/** Mounted only once the widths are known, so that it starts in the right place. */
function Highlight({ width, offset }: { width: number; offset: number }) {
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: withSpring(offset, HIGHLIGHT_SPRING) }],
  }));
  return (
    <ReanimatedView
      position="absolute"
      width={width}
      backgroundColor="surface-plain-pressing"
      borderRadius="8"
      style={[HIGHLIGHT_PLACE, slide]}
    />
  );
}

const HIGHLIGHT_PLACE = {
  top: SEGMENT_GAP - BORDER,
  bottom: SEGMENT_GAP - BORDER,
  left: SEGMENT_GAP - BORDER,
};
