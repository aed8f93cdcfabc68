/*
 * Draws a fixed composition of two rings, a faded group of badges, the kestrel head and three
 * sparks. Only the width comes from the caller; the positions are constants, and the rings and the
 * head share the centre (160, 160).
 */
import { KestrelHead } from 'app/design-system/drawing/KestrelHead';
import { type PictureProps, Scene } from 'app/design-system/drawing/Scene';
import { Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { G } from 'react-native-svg';

/** The kestrel in front of pale, distant shapes. */
export function ElevationPicture({ width }: PictureProps) {
  // SVG paints later elements over earlier ones, so the head has to come after the group. The
  // group's opacity of 0.35 fades its four shapes and leaves the head and sparks at full strength.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={104} />
      <Orbit x={160} y={160} radius={148} />
      <G opacity={0.35}>
        <Slab x={40} y={84} turn={-16} width={64} height={64} radius={18} paint="violet" />
        <Coin x={284} y={70} turn={12} radius={30} paint="sun" />
        <Coin x={38} y={246} turn={-10} radius={24} paint="sea" />
        <Slab x={280} y={248} turn={14} width={58} height={58} radius={16} paint="rose" />
      </G>
      <KestrelHead x={160} y={160} size={168} paint="sky" />
      <Spark x={96} y={40} size={9} paint="snow" />
      <Spark x={234} y={292} size={8} paint="sun" />
      <Spark x={302} y={160} size={7} paint="sea" />
    </Scene>
  );
}
