import { Path } from 'react-native-svg';
import { resolveColor } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import { GlyphBox } from './GlyphBox';
import type { IconProps } from './IconProps';
import { iconStyles } from './iconStyles';

type DrawnIconProps = IconProps & {
  /** Path data on a grid of 256 × 256: filled areas. An area inside another one is a hole. */
  solid?: string;
  /** Path data on the same grid: strokes with round ends. */
  line?: string;
  lineWidth?: number;
};

export function DrawnIcon({
  color = 'icon-default',
  size = 24,
  style,
  mirrored = false,
  solid,
  line,
  lineWidth = 16,
}: DrawnIconProps) {
  const paint = resolveColor(useSorrel(), color);
  return (
    <GlyphBox
      grid={256}
      size={size}
      style={mirrored ? [style, iconStyles.mirroredTransform] : style}
    >
      {solid && <Path d={solid} fill={paint} fillRule="evenodd" />}
      {line && (
        <Path
          d={line}
          fill="none"
          stroke={paint}
          strokeWidth={lineWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </GlyphBox>
  );
}
