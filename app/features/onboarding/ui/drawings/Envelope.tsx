/*
 * Draws an envelope in layers around its own origin, while `At` receives the position, turn and
 * scale from the caller.
 */
import { usePaint } from 'app/design-system/drawing/Scene';
import { At, Slab } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Path, Rect } from 'react-native-svg';

type Place = { x: number; y: number; turn?: number; scale?: number };

/** An open envelope, 180 wide, with the card of a person looking out. */
export function Envelope(place: Place) {
  const paint = usePaint();
  // The order makes the card look tucked in: back, card, front, then the fold lines. The back ends
  // at y 40, but the notch of the front dips only to about 31.5, so the bottom edge of the back
  // stays covered. Moving the card after the front would lay it on top of the envelope.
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
