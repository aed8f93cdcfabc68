/*
 * Draws the two pictures for sign-in by e-mail, both built around one envelope component that is
 * private to this module. The pictures choose its position and scale and add what surrounds it.
 * The envelope itself reads its paints through `usePaint`, as it is rendered inside a `Scene`.
 */
import { type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { At, Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Path, Rect } from 'react-native-svg';
import { CheckSign } from './signs';

const WHITE = palette['white-0'];

/** An envelope, a chat bubble and a heart: a sign-in by e-mail or by a social account. */
export function SignInPicture({ width }: PictureProps) {
  // This scene is taller than the default, so the ring is centred at y 184 instead of 160. The
  // envelope is painted before the badges, which therefore lie on top where they meet it. In the
  // dark slab, squares of 8 with a corner radius of 4 turn into dots; their centres at -24, -8, 8
  // and 24 keep the row centred.
  return (
    <Scene width={width} ratio={1.12}>
      <Orbit x={160} y={184} radius={134} />
      <Envelope x={160} y={196} scale={1.08} />
      <Slab x={50} y={102} turn={-10} width={62} height={62} radius={18} paint="violet">
        <Path
          d="M-10-15H10Q18-15 18-7V3Q18 11 10 11H-1L-10 18V11Q-18 11-18 3V-7Q-18-15-10-15Z"
          fill={WHITE}
        />
        <Circle cx={-8} cy={-2} r={2.5} fill={palette['blue-8']} />
        <Circle cx={0} cy={-2} r={2.5} fill={palette['blue-8']} />
        <Circle cx={8} cy={-2} r={2.5} fill={palette['blue-8']} />
      </Slab>
      <Slab x={272} y={96} turn={10} width={56} height={56} radius={16} paint="rose">
        <Path
          d="M0 14C-22 0-17-14-8-14-3-14 0-10 0-8 0-10 3-14 8-14 17-14 22 0 0 14Z"
          fill={WHITE}
        />
      </Slab>
      <Coin x={258} y={270} radius={33} paint="sea">
        <CheckSign x={0} y={0} />
      </Coin>
      <Slab x={62} y={284} turn={-4} width={84} height={36} radius={18} paint="night">
        <Rect x={-28} y={-4} width={8} height={8} rx={4} fill={WHITE} />
        <Rect x={-12} y={-4} width={8} height={8} rx={4} fill={WHITE} />
        <Rect x={4} y={-4} width={8} height={8} rx={4} fill={WHITE} />
        <Rect x={20} y={-4} width={8} height={8} rx={4} fill={palette['blue-4']} />
      </Slab>
      <Spark x={164} y={46} size={9} paint="sun" />
      <Spark x={24} y={196} size={7} paint="sea" />
      <Spark x={302} y={186} size={7} paint="snow" />
    </Scene>
  );
}

/** An envelope, for wallets with an e-mail sign-in. */
export function MailPicture({ width }: PictureProps) {
  // The scene keeps its default ratio here, with the ring centred at (160, 160). The envelope sits
  // 16 lower because its flap rises further above its origin than its body reaches below it.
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

/**
 * Where the envelope's origin goes. `turn` and `scale` are optional and are passed on to `At` as
 * they come.
 */
type Place = { x: number; y: number; turn?: number; scale?: number };

/** An open envelope, 180 wide, with the card of a person looking out. */
function Envelope(place: Place) {
  const paint = usePaint();
  // Painted from back to front: the back with its raised flap, the card, the front, the fold
  // lines. The front has a V-shaped upper edge from y -18 at the sides to about 31.5 in the
  // middle, so it hides the lower part of the card and leaves the head visible.
  return (
    <At {...place}>
      <Path
        d="M-90-18 -10-76Q0-83 10-76L90-18V40H-90Z"
        fill={paint('deep')}
        stroke={palette['blue-7']}
        strokeWidth={1}
        strokeLinejoin="round"
      />
      <Slab x={0} y={-20} width={132} height={128} radius={14} paint="snow">
        <Circle cx={0} cy={-34} r={14} fill={palette['blue-4']} />
        <Path d="M-24 0C-24-22 24-22 24 0Z" fill={palette['blue-4']} />
        <Rect x={-30} y={10} width={60} height={7} rx={3.5} fill={palette['blue-3']} />
      </Slab>
      <Path
        d="M-90-18-12 28Q0 35 12 28L90-18V46Q90 62 74 62H-74Q-90 62-90 46Z"
        fill={paint('sky')}
      />
      <Path
        d="M-85 57-14 14M85 57 14 14"
        stroke={palette['white-0']}
        strokeOpacity={0.28}
        strokeWidth={2}
        strokeLinecap="round"
      />
    </At>
  );
}
