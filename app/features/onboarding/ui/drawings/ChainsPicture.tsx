/*
 * Draws a central coin with the app's bird, joined by dotted lines to five smaller coins on a
 * ring. The positions in `chains` serve twice, first for the lines and then for the coins, so
 * moving an entry moves both.
 */
import { KestrelHead } from 'app/design-system/drawing/KestrelHead';
import { type PictureProps, Scene } from 'app/design-system/drawing/Scene';
import { Coin, Orbit, Spark } from 'app/design-system/drawing/shapes';
import { palette } from 'app/design-system/tokens/palette';
import { Circle, Line, Path, Rect } from 'react-native-svg';

const WHITE = palette['white-0'];
/**
 * Centre of the ring, the lines and the large coin. The small coins lie about 126 away, the radius
 * of the orbit: the first one is 182 - 56 = 126 above.
 */
const HUB = { x: 160, y: 182 };

/**
 * `x + y` is the key of a line and must differ between entries: here 216, 420, 518, 370 and 184.
 * `paint` is the key of a coin and must differ too.
 */
const chains = [
  { x: 160, y: 56, radius: 36, paint: 'violet' },
  { x: 278, y: 142, radius: 32, paint: 'sea' },
  { x: 234, y: 284, radius: 34, paint: 'rose' },
  { x: 86, y: 284, radius: 32, paint: 'sun' },
  { x: 42, y: 142, radius: 30, paint: 'deep' },
] as const;

/**
 * Matched to `chains` by index, so both lists need the same order and length. The shapes are drawn
 * around the origin, because the coin places them.
 */
const marks = [
  <Path key="diamond" d="M0-17 11 1 0 8-11 1ZM-10 5 0 18 10 5 0 11Z" fill={WHITE} />,
  <Path
    key="peak"
    d="M0-13 12 11H4L0 3-4 11H-12Z"
    fill={WHITE}
    stroke={WHITE}
    strokeWidth={2}
    strokeLinejoin="round"
  />,
  <Path
    key="hexagon"
    d="M0-13 11-6.5V6.5L0 13-11 6.5V-6.5Z"
    fill="none"
    stroke={WHITE}
    strokeWidth={5}
    strokeLinejoin="round"
  />,
  <Rect
    key="square"
    x={-9}
    y={-9}
    width={18}
    height={18}
    rx={3}
    transform="rotate(45)"
    fill={WHITE}
  />,
  <Circle key="disc" r={9} fill={WHITE} />,
];

/** One wallet in the middle of many networks. */
export function ChainsPicture({ width }: PictureProps) {
  // The lines run from centre to centre. They come before the coins, which cover their ends.
  return (
    <Scene width={width} ratio={1.12}>
      <Orbit {...HUB} radius={126} />
      {chains.map(({ x, y }) => (
        <Line
          key={x + y}
          x1={HUB.x}
          y1={HUB.y}
          x2={x}
          y2={y}
          stroke={palette['blue-4']}
          strokeOpacity={0.6}
          strokeWidth={3}
          strokeDasharray="1 9"
          strokeLinecap="round"
        />
      ))}
      <Coin {...HUB} radius={58} paint="night">
        <KestrelHead x={1} y={1} size={60} paint="sky" />
      </Coin>
      {chains.map((chain, index) => (
        <Coin key={chain.paint} {...chain}>
          {marks[index]}
        </Coin>
      ))}
      <Spark x={92} y={74} size={7} paint="snow" />
      <Spark x={250} y={66} size={9} paint="sun" />
      <Spark x={160} y={330} size={8} paint="sea" />
    </Scene>
  );
}
