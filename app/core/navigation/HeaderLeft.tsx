/*
 * Draws the back icon as a button that calls `goBack` on the navigation object it is given.
 */
import { BackIcon } from 'app/design-system/header/BackIcon';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';

/** The way back from a screen with the shared header. */
export function HeaderLeft({ navigation }: { navigation: { goBack: () => void } }) {
  // The icon has no text, so the label is what screen readers announce. The arrow function keeps
  // the press event out of `goBack`.
  return (
    <StyledTouchableOpacity
      testID="iconGoBackHeaderLeft"
      accessibilityLabel={commonLabel.back}
      onPress={() => navigation.goBack()}
    >
      <BackIcon />
    </StyledTouchableOpacity>
  );
}
