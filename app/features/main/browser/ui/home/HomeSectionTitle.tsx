/*
 * Draws the heading row of a section on the browser's home, with a link to the full list if the
 * caller passes a handler for it. The row has a fixed height, so the content below doesn't move
 * when the link comes or goes.
 */
import { Text, View } from 'app/design-system';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';

interface HomeSectionTitleProps {
  /**
   * A plain string, because it also becomes part of the link's accessibility label, which tells
   * the links of different sections apart.
   */
  children: string;
  /** Omit it if there is nothing more to view. */
  onViewAllPress?: () => void;
}

export const HomeSectionTitle = ({ children, onViewAllPress }: HomeSectionTitleProps) => (
  <View
    flexDirection="row"
    alignItems="flex-end"
    justifyContent="space-between"
    height={24}
    px="20"
    mb="12"
    // The link's touch area reaches over the content below, which mustn't take its touches.
    zIndex={1}
  >
    <Text role="heading" variant="label-m" lineHeight={20} textTransform="uppercase">
      {children}
    </Text>
    {onViewAllPress && (
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        accessibilityLabel={`${commonLabel.viewAll} ${children}`}
        onPress={onViewAllPress}
      >
        <Text variant="body-s" color="text-on-secondary-plain">
          {commonLabel.viewAll}
        </Text>
        <CaretRight size={16} color="text-on-secondary-plain" />
      </StyledTouchableOpacity>
    )}
  </View>
);
