/*
 * Provides square buttons for the ends of a header, and the chevron by itself for headers that
 * wrap it in a button of their own. Both buttons share one base that sets size and centring. Props
 * are spread last at each step, so a caller can replace the size or the label.
 */
import { Path } from 'react-native-svg';
import { GlyphBox } from '../icons/GlyphBox';
import { X } from '../icons/X';
import { commonLabel } from '../labels/appLabels';
import { type ColorKeyOrValue, resolveColor } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from '../touchable/StyledTouchableOpacity';

/**
 * `ScreenHeader` also uses this as its row's least height, and gets a rim of (36 − 32) / 2 = 2
 * points from it.
 */
export const SIZE_36 = 36;

/** An icon button at either end of a header. */
const HeaderButton = (props: StyledTouchableOpacityProps) => (
  <StyledTouchableOpacity
    width={SIZE_36}
    height={SIZE_36}
    alignItems="center"
    justifyContent="center"
    {...props}
  />
);

type SignProps = Omit<StyledTouchableOpacityProps, 'children'>;

export const BackButton = (props: SignProps) => (
  <HeaderButton accessibilityLabel={commonLabel.back} {...props}>
    <BackIcon />
  </HeaderButton>
);

/**
 * The 24-point cross leaves 6 points of touch area on each side.
 */
export const CloseButton = (props: SignProps) => (
  <HeaderButton accessibilityLabel={commonLabel.close} {...props}>
    <X size={24} />
  </HeaderButton>
);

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
