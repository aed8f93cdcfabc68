/*
 * Renders one found site as a pressable row: logo, title with a badge beside it, and a second line
 * under them. It keeps no state, so what it shows comes from its props, and a press goes straight
 * to `onPress`.
 */
import type { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { Text, View } from 'app/design-system';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { Favicon } from '../sites/Favicon';
import { VerifiedLevelIcon } from '../sites/VerifiedLevelIcon';

interface MetadataSignificantItemProps {
  title: string;
  /**
   * Only `undefined` leaves the second line out. An empty string still renders its text element.
   */
  description?: string;
  logoUrl: string;
  /**
   * Used for both the width and the height of the logo, so 32 gives a tile of 32 by 32.
   */
  logoSize?: number;
  verifiedLevel?: VerifiedLevel;
  onPress: () => void;
}

/** A site that was found. */
export const MetadataSignificantItem = ({
  title,
  description,
  logoUrl,
  logoSize = 32,
  verifiedLevel,
  onPress,
}: MetadataSignificantItemProps) => (
  <StyledTouchableOpacity
    flexDirection="row"
    alignItems="center"
    gap="12"
    py="8"
    minHeight={44}
    hitSlop={0}
    onPress={onPress}
  >
    <Favicon uri={logoUrl} size={logoSize} borderRadius="8" />
    <View flex={1}>
      <View flexDirection="row" alignItems="center" gap="4">
        <Text variant="body-m" numberOfLines={1} flexShrink={1}>
          {title}
        </Text>
        <VerifiedLevelIcon verifiedLevel={verifiedLevel} size={14} />
      </View>
      {description !== undefined && (
        <Text variant="body-s" color="text-subdued" numberOfLines={1}>
          {description}
        </Text>
      )}
    </View>
  </StyledTouchableOpacity>
);
