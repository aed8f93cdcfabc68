/*
 * Places the shared envelope in a ring with three sparks around it, at the width the caller gives.
 */
import { type PictureProps, Scene } from 'app/design-system/drawing/Scene';
import { Orbit, Spark } from 'app/design-system/drawing/shapes';
import { Envelope } from './Envelope';

/** A wallet that an e-mail address opens. */
export function MailPicture({ width }: PictureProps) {
  // At scale 1.12 the envelope's 180 units become about 202, which fits the ring's diameter of
  // 276.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={138} />
      <Envelope x={160} y={176} scale={1.12} />
      <Spark x={46} y={84} size={10} paint="sun" />
      <Spark x={282} y={92} size={8} paint="snow" />
      <Spark x={268} y={272} size={7} paint="rose" />
    </Scene>
  );
}
