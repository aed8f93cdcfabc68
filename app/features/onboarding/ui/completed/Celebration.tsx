import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import { BackwardLayer } from 'app/design-system';
import { type PaletteKey, palette } from 'app/design-system/tokens/palette';
import { useEffect } from 'react';
import Animated, {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const COLORS: PaletteKey[] = ['blue-4', 'yellow-3', 'pink-2', 'cyan-2', 'purple-2', 'white-0'];
const COUNT = 44;
/** In radians. Successive turns by this angle spread the confetti evenly, without gaps or repetition. */
const GOLDEN_ANGLE = 2.399963;

/** One piece of confetti. Distances are fractions of the screen's width; `size` is in points. */
interface Scrap {
  color: string;
  size: number;
  isRound: boolean;
  /** How far it flies sideways, and how high before it falls. */
  across: number;
  up: number;
  /** Full rotations during the flight. */
  turns: number;
  /** When it starts, as a fraction of the flight. */
  delay: number;
}

/** No random values, so that screenshots of the screen stay comparable. */
const scraps: Scrap[] = Array.from({ length: COUNT }, (_, index) => {
  const reach = Math.sqrt((index + 1) / COUNT);
  const angle = index * GOLDEN_ANGLE;
  return {
    color: palette[COLORS[index % COLORS.length] ?? 'white-0'],
    size: 6 + (index % 4) * 2,
    isRound: index % 5 === 0,
    across: 0.62 * reach * Math.cos(angle),
    up: 0.35 + 0.3 * reach * Math.sin(angle),
    turns: 1 + (index % 3),
    delay: (index % 6) * 0.02,
  };
});

const FLIGHT = { duration: 2000, easing: Easing.out(Easing.quad) };
/** How far below its start a piece of confetti ends, in widths of the screen. */
const FALL = 0.7;

/** Throws confetti once. Renders nothing if the system asks for reduced motion. */
export function Celebration() {
  const { width, height } = useScreenDimensions();
  const isStill = useReducedMotion();
  const flight = useSharedValue(0);

  useEffect(() => {
    flight.value = withTiming(1, FLIGHT);
  }, [flight]);

  if (isStill) return null;
  return (
    <BackwardLayer
      position="absolute"
      top={-0.25 * width}
      left={-0.05 * width}
      width={width}
      height={height}
      aria-hidden
    >
      {scraps.map((scrap, index) => (
        <Paper key={index} scrap={scrap} flight={flight} width={width} />
      ))}
    </BackwardLayer>
  );
}

type PaperProps = { scrap: Scrap; flight: SharedValue<number>; width: number };

function Paper({ scrap, flight, width }: PaperProps) {
  const { across, up, turns, delay, size, color, isRound } = scrap;
  const move = useAnimatedStyle(() => {
    const time = interpolate(flight.value, [delay, 1], [0, 1], 'clamp');
    const rise = 4 * up * time * (1 - time) - FALL * time ** 3;
    return {
      opacity: interpolate(time, [0, 0.05, 0.7, 1], [0, 1, 1, 0]),
      transform: [
        { translateX: across * width * time },
        { translateY: -rise * width },
        { rotateZ: `${360 * turns * time}deg` },
        { scaleY: isRound ? 1 : Math.cos(Math.PI * 2 * turns * time) },
      ],
    };
  });
  return (
    <Animated.View
      style={[
        {
          position: 'absolute',
          top: 0.9 * width,
          left: 0.55 * width,
          width: size,
          height: isRound ? size : size * 1.6,
          borderRadius: isRound ? size / 2 : 2,
          backgroundColor: color,
        },
        move,
      ]}
    />
  );
}
