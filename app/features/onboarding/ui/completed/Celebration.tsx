import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import { BackwardLayer } from 'app/design-system';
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
import { type Scrap, scraps } from './scatter';

const FLIGHT = { duration: 2000, easing: Easing.out(Easing.quad) };
/** How far below its start a scrap ends, in widths of the screen. */
const FALL = 0.7;

/** Throws paper into the air, once. Shows nothing where the system asks for less motion. */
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
