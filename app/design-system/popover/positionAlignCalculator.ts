import { screen } from 'app/platform/screen';

export const PopOverAlignX = { Left: 'left', Right: 'right' } as const;
export type PopOverAlignX = (typeof PopOverAlignX)[keyof typeof PopOverAlignX];

export const PopOverAlignY = { Upper: 'upper', Lower: 'lower' } as const;
export type PopOverAlignY = (typeof PopOverAlignY)[keyof typeof PopOverAlignY];

interface PopOverPlacement {
  alignment: `${PopOverAlignX}-${PopOverAlignY}`;
  /** The position of the content's top left corner on the screen. */
  translate: { x: number; y: number };
}

const { window: WINDOW } = screen.getSizes();

const GAP_LOWER_RIGHT = 6;

/** Places a pop-over on the side of its anchor that has enough space. Runs on the UI thread too. */
export function positionAlignCalculator(
  anchorWidth: number,
  anchorHeight: number,
  contentWidth: number,
  contentHeight: number,
  /** The anchor's top left corner on the screen. */
  contentXOffset: number,
  contentYOffset: number,
  /** The greatest height that the content may have. */
  contentEstHeight: number,
  window = WINDOW,
): PopOverPlacement {
  'worklet';
  const x = Math.floor(contentXOffset);
  const y = Math.floor(contentYOffset);
  const width = Math.floor(contentWidth);
  const height = Math.floor(contentHeight);
  const isRight = width > Math.floor(window.width - x);
  const lowerY = y + Math.floor(anchorHeight) + (isRight ? GAP_LOWER_RIGHT : 0);
  const isUpper =
    height < Math.floor(contentEstHeight) && height > Math.floor(window.height) - lowerY;
  return {
    alignment: `${isRight ? 'right' : 'left'}-${isUpper ? 'upper' : 'lower'}`,
    translate: {
      x: isRight ? x - width + Math.floor(anchorWidth) : x,
      y: isUpper ? y - height : lowerY,
    },
  };
}
