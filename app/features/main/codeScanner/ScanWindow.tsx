import { SCREEN_HEIGHT, useScreenWidth } from 'app/design-system/screen/screenSizes';
import { StyleSheet } from 'react-native';
import { Path, Rect, Svg } from 'react-native-svg';

export const WINDOW_SIZE = 240;
/** Measured from the top of the safe area. */
export const WINDOW_TOP = Math.round(0.1 * SCREEN_HEIGHT);
export const WINDOW_BOTTOM = WINDOW_TOP + WINDOW_SIZE;

const RADIUS = 24;

/** Darkens the camera's picture around the place where the code belongs. */
export function ScanWindow({ topInset }: { topInset: number }) {
  const width = useScreenWidth();
  const x = (width - WINDOW_SIZE) / 2;
  const y = WINDOW_TOP + topInset;
  const straight = WINDOW_SIZE - 2 * RADIUS;
  const corner = (dx: number, dy: number) => `a${RADIUS} ${RADIUS} 0 0 0 ${dx} ${dy}`;
  // Drawn in the opposite direction to the dark area, which cuts the hole out of it.
  const hole = [
    `M${x} ${y + RADIUS}v${straight}`,
    corner(RADIUS, RADIUS),
    `h${straight}`,
    corner(RADIUS, -RADIUS),
    `v${-straight}`,
    corner(-RADIUS, -RADIUS),
    `h${-straight}`,
    corner(-RADIUS, RADIUS),
    'z',
  ].join('');
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill} pointerEvents="none">
      <Path d={`M0 0h${width}v${SCREEN_HEIGHT * 2}H0z${hole}`} fill="black" fillOpacity={0.8} />
      <Rect
        x={x}
        y={y}
        width={WINDOW_SIZE}
        height={WINDOW_SIZE}
        rx={RADIUS}
        fill="none"
        stroke="white"
        strokeOpacity={0.1}
        strokeWidth={2}
      />
    </Svg>
  );
}
