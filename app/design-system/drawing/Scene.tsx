import { createContext, type ReactNode, useContext, useId } from 'react';
import { Circle, Defs, LinearGradient, RadialGradient, Stop, Svg } from 'react-native-svg';
import { type PaletteKey, palette } from '../tokens/palette';

/** The gradient of each paint, from the lit top left of a shape to the shaded bottom right. */
const paints = {
  sky: ['blue-3', 'blue-5'],
  deep: ['blue-6', 'blue-8'],
  night: ['blue-8', 'blue-9'],
  snow: ['white-0', 'blue-2'],
  sun: ['yellow-3', 'orange-2'],
  rose: ['pink-1', 'pink-3'],
  violet: ['purple-1', 'purple-3'],
  sea: ['cyan-1', 'cyan-3'],
} as const satisfies Record<string, [PaletteKey, PaletteKey]>;

export type Paint = keyof typeof paints;

const ALL_PAINTS = Object.keys(paints) as Paint[];

const PaintScope = createContext('');

/** Returns a function that turns a paint into a `fill`. It only works inside a `Scene`. */
export function usePaint(): (paint: Paint) => string {
  const scope = useContext(PaintScope);
  return paint => `url(#${scope}${paint})`;
}

const SCENE_WIDTH = 320;

export type PictureProps = {
  /** By default the drawing fills its parent. */
  width?: number;
};

type SceneProps = PictureProps & {
  /** The drawing's height divided by its width. */
  ratio?: number;
  /** Whether to draw the soft light in the background. Set this to false for a drawing that lies over another one. */
  isLit?: boolean;
  /** The paints that the drawing uses. By default all are defined, which takes longer. */
  uses?: readonly Paint[];
  children: ReactNode;
};

/** A drawing on a grid 320 wide: flat shapes in the app's colours, lit from the top left, in front of a soft light. */
export function Scene({ width, ratio = 1, isLit = true, uses = ALL_PAINTS, children }: SceneProps) {
  const scope = useId();
  const height = SCENE_WIDTH * ratio;
  return (
    <PaintScope value={scope}>
      <Svg
        width={width ?? '100%'}
        height={width === undefined ? '100%' : width * ratio}
        viewBox={`0 0 ${SCENE_WIDTH} ${height}`}
        style={{ flexShrink: 1 }}
      >
        <Defs>
          {uses.map(name => (
            <LinearGradient key={name} id={`${scope}${name}`} x1="0.15" y1="0" x2="0.85" y2="1">
              <Stop offset="0" stopColor={palette[paints[name][0]]} />
              <Stop offset="1" stopColor={palette[paints[name][1]]} />
            </LinearGradient>
          ))}
          {isLit && (
            <RadialGradient id={`${scope}light`} cx="0.5" cy="0.5" r="0.5">
              <Stop offset="0" stopColor={palette['blue-5']} stopOpacity="0.34" />
              <Stop offset="0.55" stopColor={palette['blue-5']} stopOpacity="0.12" />
              <Stop offset="1" stopColor={palette['blue-5']} stopOpacity="0" />
            </RadialGradient>
          )}
        </Defs>
        {isLit && (
          <Circle cx={SCENE_WIDTH / 2} cy={height / 2} r="160" fill={`url(#${scope}light)`} />
        )}
        {children}
      </Svg>
    </PaintScope>
  );
}
