import { useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { Text, View } from 'app/design-system';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { safeNormalizeName } from 'kits/kns/knsName';

const label = appLabels.selectRecipient.kns;

interface RecipientAddressResolverProps {
  name: string;
  onPress: (address: string) => void;
}

/** The address behind a typed name, to be chosen by a press. */
export function RecipientAddressResolver({ name, onPress }: RecipientAddressResolverProps) {
  const normalized = safeNormalizeName(name);
  const { address, primaryName, isLoading, error } = useKnsGetAddressWithPN(normalized);
  if (isLoading) {
    return (
      <View flexDirection="row" alignItems="center" gap="8" py="8">
        <CircleIndicator size={16} color="icon-subdued" />
        <Text variant="body-s" color="text-subdued">
          {label.loading}
        </Text>
      </View>
    );
  }
  if (error || !address) {
    return (
      <View role="alert" flexDirection="row" alignItems="center" gap="8" py="8">
        <Warning size={16} weight="fill" color="icon-warning" />
        <Text variant="body-s" color="text-warning">
          {label.notFound}
        </Text>
      </View>
    );
  }
  const isPrimary = primaryName === normalized;
  return (
    <StyledTouchableOpacity
      p="12"
      gap="4"
      borderRadius="12"
      backgroundColor="surface-subdued"
      onPress={() => onPress(address)}
    >
      <View flexDirection="row" gap="4">
        {primaryName && (
          <Text variant="body-m-strong" color="text-highlight" numberOfLines={1} maxWidth="60%">
            {primaryName}
          </Text>
        )}
        {!isPrimary && (
          <Text variant="body-m-strong" numberOfLines={1} flexShrink={1}>
            {primaryName ? `(${normalized})` : normalized}
          </Text>
        )}
      </View>
      <Text variant="body-s" color="text-subdued">
        {address}
      </Text>
    </StyledTouchableOpacity>
  );
}
