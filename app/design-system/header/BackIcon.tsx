/*
 * Draws a chevron that points left, on a grid of 32 × 32. The stroke scales with the icon: at size
 * 16, its width of 1.5 becomes 0.75 points.
 */
import { Path } from 'react-native-svg';
import { GlyphBox } from '../icons/GlyphBox';
import { type ColorKeyOrValue, resolveColor } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';

type BackIconProps = { size?: number; color?: ColorKeyOrValue };

export function BackIcon({ size = 32, color = 'icon-default' }: BackIconProps) {
  return (
    <GlyphBox grid={32} size={size}>
      <Path
        d="M19 8.5 11.5 16l7.5 7.5"
        stroke={resolveColor(useSorrel(), color)}
        strokeWidth={1.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </GlyphBox>
  );
}
