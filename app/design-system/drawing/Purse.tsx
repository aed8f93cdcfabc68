/*
 * Composes the wallet from shared shapes and its own paths, centred across on the origin of `At`.
 * Later elements cover earlier ones, so the cards come first and the body, which starts at y -46,
 * hides their lower parts.
 */
import { Path, Rect } from 'react-native-svg';
import { palette } from '../tokens/palette';
import { KestrelHead } from './KestrelHead';
import { usePaint } from './Scene';
import { At, Coin, Slab } from './shapes';

type Place = { x: number; y: number; turn?: number; scale?: number };

/** A wallet, 190 wide, with two cards sticking out. */
export function Purse(place: Place) {
  const paint = usePaint();
  // A `Scene` that limits `uses` has to list sun, rose, sky, snow and deep for this drawing.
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
