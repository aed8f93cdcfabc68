/*
 * Draws a round glow behind a screen's content, fading from the centre to nothing at the rim. Its
 * size and offsets are fractions of the window's width, so it keeps its proportions on all
 * screens.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { BackwardLayer } from 'app/design-system';
import { palette } from 'app/design-system/tokens/palette';
import { useId } from 'react';
import { Circle, Defs, RadialGradient, Stop, Svg } from 'react-native-svg';

/** A light from above the screen. */
export function TopGradient() {
  const { width } = useWindowDimensions();
  // Links the circle's fill to its gradient. A fixed id could clash if two glows are mounted at
  // once.
  const light = useId();
  // Wider than the window: with the left offset, the glow spans from -0.25 to 1.05 widths.
  const size = 1.3 * width;
  return (
    <BackwardLayer
      position="absolute"
      top={-0.6 * width}
      left={-0.25 * width}
      width={size}
      height={size}
    >
      <Svg width={size} height={size} viewBox="0 0 100 100">
        <Defs>
          <RadialGradient id={light} cx="0.5" cy="0.5" r="0.5">
            <Stop offset="0" stopColor={palette['blue-5']} stopOpacity="0.55" />
            <Stop offset="0.5" stopColor={palette['blue-6']} stopOpacity="0.22" />
            <Stop offset="1" stopColor={palette['blue-6']} stopOpacity="0" />
          </RadialGradient>
        </Defs>
        <Circle cx="50" cy="50" r="50" fill={`url(#${light})`} />
      </Svg>
    </BackwardLayer>
  );
}
