import { type PictureProps, Scene, usePaint } from 'app/design-system/drawing/Scene';
import { At, Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Path, Rect } from 'react-native-svg';
import { KestrelHead } from './signs';

/** A wallet of one's own. */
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

function Key() {
  return (
    <Path
      fill={usePaint()('sun')}
      fillRule="evenodd"
      d="M-46-24A24 24 0 0 1-23-7H50Q57-7 57 0V20Q57 24 53 24H46Q42 24 42 20V8H33V15Q33 19 29 19H22Q18 19 18 15V8H-23A24 24 0 1 1-46-24ZM-46-9A9 9 0 1 0-46 9 9 9 0 1 0-46-9Z"
    />
  );
}

/** A key that opens a wallet which is there already. */
export function LoginPicture({ width }: PictureProps) {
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

type Place = { x: number; y: number; turn?: number; scale?: number };

/** A wallet, 190 wide, with two cards looking out. */
function Purse(place: Place) {
  const paint = usePaint();
  return (
    <At {...place}>
      <Slab x={-12} y={-50} turn={-9} width={142} height={88} radius={14} paint="sun" />
      <Slab x={6} y={-42} turn={4} width={146} height={88} radius={14} paint="rose" />
      <Rect x={-95} y={-46} width={190} height={122} rx={24} fill={paint('sky')} />
      <Path
        d="M-82-30H70"
        stroke={palette['white-0']}
        strokeOpacity={0.4}
        strokeWidth={2.5}
        strokeDasharray="7 7"
        strokeLinecap="round"
      />
      <KestrelHead x={-44} y={22} size={58} paint="snow" />
      <Path d="M95-8H52Q29-8 29 15T52 38H95Z" fill={paint('deep')} />
      <Coin x={55} y={15} radius={12} paint="sun" />
    </At>
  );
}
