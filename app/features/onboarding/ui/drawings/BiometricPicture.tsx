/*
 * Draws a fingerprint on a tile, with a check mark on a coin that overlaps the tile. Later shapes
 * cover earlier ones, so the coin has to follow the tile.
 */
import { type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { At, Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { Path } from 'react-native-svg';
import { CheckSign } from './signs';

/**
 * Drawn around the origin, so that it can be placed and scaled from its middle. The arcs have
 * radii of 52, 39, 26 and 13: steps of 13, which leave gaps of 6 beside a stroke of 7.
 */
const RIDGES =
  'M-49-15A52 52 0 0 1 49-15M-39 24V2A39 39 0 0 1 39 2V16M-26 42V2A26 26 0 0 1 26 2V38M-13 52V2A13 13 0 0 1 13 2V46M0 4V34M0 48V52M39 30V32';

function Fingerprint() {
  return (
    <Path
      d={RIDGES}
      fill="none"
      stroke={usePaint()('snow')}
      strokeWidth={7}
      strokeLinecap="round"
    />
  );
}

/** A fingerprint with a check mark. */
export function BiometricPicture({ width }: PictureProps) {
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={140} />
      <Slab x={160} y={160} width={184} height={184} radius={52} paint="sky">
        <At x={0} y={0} scale={1.2}>
          <Fingerprint />
        </At>
      </Slab>
      <Coin x={246} y={244} radius={36} paint="sea">
        <CheckSign x={0} y={0} />
      </Coin>
      <Spark x={48} y={70} size={12} paint="sun" />
      <Spark x={284} y={96} size={10} paint="snow" />
      <Spark x={52} y={256} size={9} paint="violet" />
    </Scene>
  );
}
