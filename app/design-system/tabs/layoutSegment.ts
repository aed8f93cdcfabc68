/** Inside the segmented control: around its content and between its items. */
export const SEGMENT_GAP = 4;

export type SegmentItemConfig = 'auto-fill' | { width: number };

/** The width of each item and where each begins, counted from the first. */
export function layoutSegment(count: number, width: number, itemConfig: SegmentItemConfig) {
  const itemWidth =
    itemConfig === 'auto-fill'
      ? Math.floor((width - (count + 1) * SEGMENT_GAP) / count)
      : itemConfig.width;
  const offsets = Array.from({ length: count }, (_, index) => index * (itemWidth + SEGMENT_GAP));
  return { itemWidth, offsets };
}
