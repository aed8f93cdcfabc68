import { memo, type ReactNode } from 'react';
import { Path } from 'react-native-svg';
import { resolveColor } from '../theme/resolveColor';
import { useSorrel } from '../theme/useSorrel';
import { GlyphBox } from './GlyphBox';
import type { IconProps, IconWeight } from './IconProps';
import { iconStyles } from './iconStyles';

/** Path data on a grid of 256 × 256. */
type Drawing = {
  /** Filled areas. An area inside another one is a hole. */
  solid?: string;
  /** Strokes of a round pen. */
  line?: string;
  lineWidth?: number;
};

/** An icon of our own, with one drawing for every weight. */
export function createIcon(name: string, { solid, line, lineWidth = 16 }: Drawing) {
  return iconThatDraws(name, color => (
    <>
      {solid && <Path d={solid} fill={color} fillRule="evenodd" />}
      {line && (
        <Path
          d={line}
          stroke={color}
          strokeWidth={lineWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </>
  ));
}

/** An icon with an outlined and a filled drawing, each the path data of its filled areas. */
export function createTwoWeightIcon(name: string, drawings: Record<IconWeight, string>) {
  return iconThatDraws(name, (color, weight) => <Path d={drawings[weight]} fill={color} />);
}

function iconThatDraws(name: string, draw: (color: string, weight: IconWeight) => ReactNode) {
  const Icon = memo(function Icon({
    weight = 'regular',
    color = 'icon-default',
    size = 24,
    style,
    mirrored = false,
  }: IconProps) {
    const theme = useSorrel();
    return (
      <GlyphBox
        grid={256}
        size={size}
        style={mirrored ? [style, iconStyles.mirroredTransform] : style}
      >
        {draw(resolveColor(theme, color), weight)}
      </GlyphBox>
    );
  });
  Icon.displayName = name;
  return Icon;
}
