/*
 * Small white glyphs for use on coloured badges. The glyphs are drawn around (0, 0) and wrapped in
 * `At`, so a caller centres one in a slab or coin by passing zeros.
 */
import { At } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Path, Rect } from 'react-native-svg';

const WHITE = palette['white-0'];
/**
 * The dark colour for details that lie on a white shape.
 */
const INK = palette['blue-8'];

type Placed = { x: number; y: number; turn?: number; scale?: number };

/** The signs below are about 36 wide. */
export function GamepadSign(place: Placed) {
  // One path draws the direction cross: two strokes of length 8 that meet at (-9, -3). The body
  // has to come first, or it would cover the cross and the buttons.
  return (
    <At {...place}>
      <Path
        fill={WHITE}
        d="M-9-11H9C15-11 18-7 19-1L20 7C20.5 12 15 14 12 10L8 5H-8L-12 10C-15 14-20.5 12-20 7L-19-1C-18-7-15-11-9-11Z"
      />
      <Path d="M-9-7V1M-13-3H-5" stroke={INK} strokeWidth={3} strokeLinecap="round" />
      <Circle cx={7} cy={-1} r={2} fill={INK} />
      <Circle cx={12} cy={-5} r={2} fill={INK} />
    </At>
  );
}

export function ChartSign(place: Placed) {
  // The bars share a baseline at y 14: 2 + 12, -5 + 19 and -14 + 28. When a height changes, `y`
  // has to change with it.
  return (
    <At {...place}>
      <Rect x={-16} y={2} width={8} height={12} rx={2.5} fill={WHITE} />
      <Rect x={-4} y={-5} width={8} height={19} rx={2.5} fill={WHITE} />
      <Rect x={8} y={-14} width={8} height={28} rx={2.5} fill={WHITE} />
    </At>
  );
}

export function PictureSign(place: Placed) {
  // The stroke in the fill colour only serves to round the corners of the mountains.
  return (
    <At {...place}>
      <Rect x={-17} y={-14} width={34} height={28} rx={6} fill={WHITE} />
      <Circle cx={8} cy={-5} r={3.5} fill={INK} />
      <Path
        d="M-12 9-4-3 3 6 7 2 12 9Z"
        fill={INK}
        stroke={INK}
        strokeWidth={2}
        strokeLinejoin="round"
      />
    </At>
  );
}

export function SwapSign(place: Placed) {
  // `fill` has to be "none", since SVG fills a path with black by default and would close the open
  // arrowheads.
  return (
    <At {...place}>
      <Path
        d="M-14-6H13M6-13 13-6 6 1M14 7H-13M-6 0-13 7-6 14"
        fill="none"
        stroke={WHITE}
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </At>
  );
}

export function CheckSign(place: Placed) {
  // The round caps add 3 at the ends, so the mark is about 29 wide.
  return (
    <At {...place}>
      <Path
        d="M-11 1-3 9 12-8"
        fill="none"
        stroke={WHITE}
        strokeWidth={6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </At>
  );
}
