/*
 * Draws two hands meeting under three short yellow strokes. Both hands come from one outline,
 * which is mirrored for one of them and coloured through props.
 */
import { type Paint, type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { Orbit, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { G, Path, Rect } from 'react-native-svg';

/**
 * The outline is drawn around (0, 0), so the groups that use it can scale and turn it about that
 * point.
 */
const HAND =
  'M-34-2V-44Q-34-52.5-25.5-52.5T-17-44V-14H-15V-64Q-15-72.5-6.5-72.5T2-64V-14H4V-60Q4-68.5 12.5-68.5T21-60V-10H23V-40Q23-48 30.5-48T38-40V20C38 48 24 62 2 62-20 62-30 52-40 36L-58 8Q-62 0-55-4T-42-1L-34 10Z';

/** An open hand, fingers up and thumb to the left, with the sleeve below. */
function Hand({ skin, sleeve }: { skin: Paint; sleeve: Paint }) {
  const paint = usePaint();
  // The sleeve starts at y 56 and the palm reaches down to 62, so the palm, painted second, hides
  // the sleeve's upper edge.
  return (
    <>
      <Rect x={-30} y={56} width={58} height={40} rx={12} fill={paint(sleeve)} />
      <Path d={HAND} fill={paint(skin)} stroke={palette['black-9']} strokeWidth={2} />
    </>
  );
}

export function HighFivePicture({ width }: PictureProps) {
  // A transform list acts on points from right to left: scale, rotate, translate. The negative x
  // scale mirrors the first hand, so a thumb point at x -58 lands at 72.5 before the turn.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={140} />
      <G transform="translate(196 178) rotate(-14) scale(-1.25 1.25)">
        <Hand skin="sun" sleeve="rose" />
      </G>
      <G transform="translate(128 182) rotate(14) scale(1.25)">
        <Hand skin="sky" sleeve="deep" />
      </G>
      <Path
        d="M160 22V46M118 30 127 52M202 30 193 52"
        stroke={palette['yellow-3']}
        strokeWidth={7}
        strokeLinecap="round"
      />
      <Spark x={42} y={76} size={12} paint="sea" />
      <Spark x={282} y={76} size={12} paint="violet" />
    </Scene>
  );
}
