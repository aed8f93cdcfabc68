import { commonLabel } from '../labels/appLabels';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from '../touchable/StyledTouchableOpacity';
import { BackIcon } from './BackIcon';

export const SIZE_36 = 36;

/** The way back, as it stands at the left of a header's row. */
export const BackButton = (props: Omit<StyledTouchableOpacityProps, 'children'>) => (
  <StyledTouchableOpacity
    width={SIZE_36}
    height={SIZE_36}
    alignItems="center"
    justifyContent="center"
    accessibilityLabel={commonLabel.back}
    {...props}
  >
    <BackIcon />
  </StyledTouchableOpacity>
);
