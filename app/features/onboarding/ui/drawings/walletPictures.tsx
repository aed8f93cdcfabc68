/*
 * Draws three wallet pictures around the shared `Purse`: the purse alone, with a key, and with a
 * warning sign. The key and the sign are separate components drawn around their own origin, and
 * `At` places them over the purse. They call `usePaint` themselves, so the hook runs inside the
 * `Scene` that renders them.
 */
import { Purse } from 'app/design-system/drawing/Purse';
import { type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { At, Orbit, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Path } from 'react-native-svg';

/**
 * The purse alone is drawn at scale 1.1 and y 172; the other two pictures leave it at its default
 * scale and raise it to 158, with the added object at the lower right.
 */
export function WalletPicture({ width }: PictureProps) {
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

/**
 * The second part of the path is a circle of radius 9 inside the head of radius 24. With the
 * even-odd rule it stays a hole, through which the purse or the ring can show.
 */
function Key() {
  return (
    <Path
      fill={usePaint()('sun')}
      fillRule="evenodd"
      d="M-46-24A24 24 0 0 1-23-7H50Q57-7 57 0V20Q57 24 53 24H46Q42 24 42 20V8H33V15Q33 19 29 19H22Q18 19 18 15V8H-23A24 24 0 1 1-46-24ZM-46-9A9 9 0 1 0-46 9 9 9 0 1 0-46-9Z"
    />
  );
}

/** A wallet and a key: the user has a wallet already. */
export function LoginPicture({ width }: PictureProps) {
  // The key follows the purse so that it lies on top. It is 127 long, from x -70 to 57, or about
  // 146 at scale 1.15.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={138} />
      <Purse x={160} y={158} />
      <At x={212} y={238} turn={-24} scale={1.15}>
        <Key />
      </At>
      <Spark x={44} y={96} size={10} paint="snow" />
      <Spark x={284} y={104} size={8} paint="violet" />
      <Spark x={76} y={268} size={9} paint="sea" />
    </Scene>
  );
}

function WarningSign() {
  // The bar ends at y 10, plus 4.5 for its round cap, and the dot begins at 20.5, which leaves a
  // gap of 6 between them.
  return (
    <>
      <Path
        d="M-9-40Q0-54 9-40L47 26Q54 40 38 40H-38Q-54 40-47 26Z"
        fill={usePaint()('sun')}
        stroke={palette['blue-9']}
        strokeWidth={6}
        strokeLinejoin="round"
      />
      <Path d="M0-16V10" stroke={palette['blue-9']} strokeWidth={9} strokeLinecap="round" />
      <Circle cx={0} cy={26} r={5.5} fill={palette['blue-9']} />
    </>
  );
}

/** A wallet with a warning sign: it has no backup. */
export function UnsafeWalletPicture({ width }: PictureProps) {
  // The sign is painted after the purse, and its dark outline sets it off from the purse.
  return (
    <Scene width={width}>
      <Orbit x={160} y={160} radius={138} />
      <Purse x={160} y={158} />
      <At x={222} y={232} turn={6}>
        <WarningSign />
      </At>
      <Spark x={44} y={96} size={9} paint="snow" />
      <Spark x={284} y={104} size={8} paint="sun" />
      <Spark x={76} y={272} size={7} paint="violet" />
    </Scene>
  );
}
