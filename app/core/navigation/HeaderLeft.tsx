import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';

/** The way back from a screen with the shared header. */
export function HeaderLeft({ navigation }: { navigation: { goBack: () => void } }) {
  return (
    <StyledTouchableOpacity
      testID="iconGoBackHeaderLeft"
      accessibilityLabel="Back"
      onPress={() => navigation.goBack()}
    >
      <CaretLeft size={32} color="icon-default" />
    </StyledTouchableOpacity>
  );
}
