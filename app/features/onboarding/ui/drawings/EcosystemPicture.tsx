/*
 * Draws a large compass in the middle of an orbit, with four signs on tiles and a coin around it.
 * `Compass` is drawn around the origin and then moved to the centre of the orbit, so both must
 * keep the same coordinates.
 */
import { type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { At, Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Path } from 'react-native-svg';
import { ChartSign, GamepadSign, PictureSign, SwapSign } from './signs';

/**
 * Degrees. The same upright tick is turned around the origin, so 90 puts it on the right and 180
 * at the bottom.
 */
const QUARTERS = [0, 90, 180, 270];

function Compass() {
  const paint = usePaint();
  // Order matters, as later shapes cover earlier ones. The disc of 64 leaves a rim of 16 from the
  // disc of 80, and the small circle hides the joint of the needle's halves. Turned by 38 degrees,
  // the needle points between two ticks.
  return (
    <>
      <Circle r={80} fill={paint('sky')} />
      <Circle r={64} fill={paint('night')} />
      {QUARTERS.map(turn => (
        <Path
          key={turn}
          d="M0-54V-45"
          transform={`rotate(${turn})`}
          stroke={palette['blue-3']}
          strokeWidth={4}
          strokeLinecap="round"
        />
      ))}
      <At x={0} y={0} turn={38}>
        <Path d="M0-50 14 0H-14Z" fill={paint('sun')} />
        <Path d="M0 50 14 0H-14Z" fill={paint('snow')} />
        <Circle r={6} fill={palette['blue-8']} />
      </At>
    </>
  );
}

/** A compass among signs for games, NFTs, swaps and charts. */
export function EcosystemPicture({ width }: PictureProps) {
  return (
    <Scene width={width} ratio={1.12}>
      <Orbit x={160} y={184} radius={134} />
      <At x={160} y={184}>
        <Compass />
      </At>
      <Slab x={62} y={90} turn={-10} width={64} height={64} radius={18} paint="rose">
        <GamepadSign x={0} y={0} />
      </Slab>
      <Slab x={262} y={98} turn={12} width={58} height={58} radius={17} paint="violet">
        <PictureSign x={0} y={0} />
      </Slab>
      <Slab x={268} y={268} turn={-8} width={60} height={60} radius={17} paint="sea">
        <SwapSign x={0} y={0} />
      </Slab>
      <Coin x={54} y={274} radius={32} paint="sun">
        <ChartSign x={0} y={0} scale={0.85} />
      </Coin>
      <Spark x={164} y={40} size={9} paint="snow" />
      <Spark x={22} y={184} size={7} paint="violet" />
      <Spark x={162} y={332} size={7} paint="sun" />
    </Scene>
  );
}
