/*
 * Draws the purse inside one ring with four sparks around it, at the width the caller gives.
 */
import { type PictureProps, Scene } from 'app/design-system/drawing/Scene';
import { Orbit, Spark } from 'app/design-system/drawing/shapes';
import { Purse } from './Purse';

/** A wallet of one's own. */
export function WalletPicture({ width }: PictureProps) {
  // The purse comes after the ring, so it covers the ring wherever the two overlap.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={138} />
      <Purse x={160} y={172} scale={1.1} />
      <Spark x={40} y={88} size={12} paint="snow" />
      <Spark x={282} y={98} size={9} paint="sun" />
      <Spark x={270} y={270} size={8} paint="sea" />
      <Spark x={62} y={262} size={6} paint="violet" />
    </Scene>
  );
}
