/*
 * Draws the illustrations for notice cards: a browser window with a round sign over its corner.
 * Both pictures share the window and differ in the sign's colour and in the symbol passed as
 * children.
 */
import { type Paint, Scene } from 'app/design-system/drawing/Scene';
import { At, Coin, Slab } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import type { ReactNode } from 'react';
import { Circle, Rect } from 'react-native-svg';

const WIDTH = 120;
/**
 * Makes the scene 110 high at a width of 120, which matches `PICTURE_HEIGHT` in the notice card.
 */
const RATIO = 110 / WIDTH;

const PageWithSign = ({ paint, children }: { paint: Paint; children: ReactNode }) => (
  <Scene width={WIDTH} ratio={RATIO}>
    <Slab x={150} y={132} width={236} height={180} radius={22} paint="deep">
      {[-94, -74, -54].map(x => (
        <Circle key={x} cx={x} cy={-66} r={6} fill={palette['blue-3']} />
      ))}
      <Rect x={-118} y={-48} width={236} height={3} fill={palette['blue-9']} fillOpacity={0.4} />
      {[160, 110].map((width, line) => (
        <Rect
          key={width}
          x={-96}
          y={-20 + 32 * line}
          width={width}
          height={14}
          rx={7}
          fill={palette['blue-3']}
          fillOpacity={0.35}
        />
      ))}
    </Slab>
    <Coin x={244} y={208} radius={58} paint={paint}>
      {children}
    </Coin>
  </Scene>
);

export const ForbiddenPage = () => (
  <PageWithSign paint="rose">
    <Rect x={-26} y={-7} width={52} height={14} rx={7} fill={palette['white-0']} />
  </PageWithSign>
);

/**
 * The exclamation mark's stroke runs from -28 to 6 and its dot from 13 to 27, so the symbol sits
 * almost evenly around the coin's centre.
 */
export const MissingPage = () => (
  <PageWithSign paint="sun">
    <At x={0} y={0}>
      <Rect x={-6} y={-28} width={12} height={34} rx={6} fill={palette['white-0']} />
      <Circle cy={20} r={7} fill={palette['white-0']} />
    </At>
  </PageWithSign>
);
