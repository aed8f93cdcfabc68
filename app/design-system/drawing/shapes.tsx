import type { ReactNode } from 'react';
import { Circle, G, Path, Rect } from 'react-native-svg';
import { palette } from '../tokens/palette';
import { type Paint, usePaint } from './Scene';

type Place = {
  /** The centre of the shape. */
  x: number;
  y: number;
  /** Clockwise, in degrees. */
  turn?: number;
  scale?: number;
};

type Painted = Place & { paint: Paint };

/** Places a drawing whose own centre is at 0, 0. */
export function At({ x, y, turn = 0, scale = 1, children }: Place & { children: ReactNode }) {
  return <G transform={`translate(${x} ${y}) rotate(${turn}) scale(${scale})`}>{children}</G>;
}

/** A small star with four rays. */
export function Spark({ paint, size, ...place }: Painted & { size: number }) {
  const fill = usePaint()(paint);
  const waist = size * 0.16;
  return (
    <At {...place}>
      <Path
        fill={fill}
        d={`M0 ${-size}Q${waist} ${-waist} ${size} 0Q${waist} ${waist} 0 ${size}Q${-waist} ${waist} ${-size} 0Q${-waist} ${-waist} 0 ${-size}Z`}
      />
    </At>
  );
}

/** A coin with an embossed rim. The children are drawn on it. */
export function Coin({
  paint,
  radius,
  children,
  ...place
}: Painted & { radius: number; children?: ReactNode }) {
  const fill = usePaint()(paint);
  return (
    <At {...place}>
      <Circle r={radius} fill={fill} />
      <Circle
        r={radius * 0.78}
        fill="none"
        stroke={palette['white-0']}
        strokeOpacity={0.35}
        strokeWidth={2.5}
      />
      {children}
    </At>
  );
}

/** A rounded card with a light edge. */
export function Slab({
  paint,
  width,
  height,
  radius,
  children,
  ...place
}: Painted & { width: number; height: number; radius: number; children?: ReactNode }) {
  const fill = usePaint()(paint);
  const edge = 1.5;
  return (
    <At {...place}>
      <Rect x={-width / 2} y={-height / 2} width={width} height={height} rx={radius} fill={fill} />
      <Rect
        x={(edge - width) / 2}
        y={(edge - height) / 2}
        width={width - edge}
        height={height - edge}
        rx={radius - edge / 2}
        fill="none"
        stroke={palette['white-0']}
        strokeOpacity={0.22}
        strokeWidth={edge}
      />
      {children}
    </At>
  );
}

/** A thin ring on which other shapes are placed. */
export function Orbit({ radius, x, y }: Place & { radius: number }) {
  return (
    <Circle
      cx={x}
      cy={y}
      r={radius}
      fill="none"
      stroke={palette['blue-3']}
      strokeOpacity={0.16}
      strokeWidth={1.5}
    />
  );
}
