/*
 * Looks up a typed name and shows the address behind it, which a tap hands to `onPress`. While the
 * lookup runs, and when it gives no address, a card of the same minimum height takes its place and
 * can't be chosen.
 */
import { useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { Button, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { safeNormalizeName } from 'kits/kns/knsName';
import { RecipientNote } from './RecipientNote';

const label = appLabels.selectRecipient.kns;

interface RecipientAddressResolverProps {
  name: string;
  onPress: (address: string) => void;
}

/** As high as a name above its address, so that nothing moves when the response arrives. */
const CARD = { minHeight: 66, p: '12', gap: '4', mb: '4', borderRadius: '12' } as const;

/** Shows the address behind a typed name. A tap chooses it as the recipient. */
export function RecipientAddressResolver({ name, onPress }: RecipientAddressResolverProps) {
  // The lookup and the comparison below both use the normalized name, so different spellings of
  // one name give the same result.
  const normalized = safeNormalizeName(name);
  const { address, primaryName, isLoading, error, retry } = useKnsGetAddressWithPN(normalized);
  if (isLoading) {
    return (
      <View {...CARD} flexDirection="row" alignItems="center" backgroundColor="surface-subdued">
        <CircleIndicator size={16} color="icon-subdued" />
        <Text variant="body-s" color="text-subdued">
          {label.loading}
        </Text>
      </View>
    );
  }
  // An error means that the name couldn't be read, so trying again may help. Without an error the
  // name has no address, and there is no button.
  if (!address) {
    return (
      <View {...CARD} flexDirection="row" alignItems="center" backgroundColor="surface-subdued">
        <View flex={1}>
          <RecipientNote>{error ? label.notRead : label.notFound}</RecipientNote>
        </View>
        {error && (
          <Button variant="subtle" size="small" onPress={retry}>
            {appLabels.failure.tryAgain}
          </Button>
        )}
      </View>
    );
  }
  // The primary name of the address comes first. If 'pay.one' was typed and the primary name is
  // 'shop.one', the card shows 'shop.one (pay.one)'. If both are equal, the name appears once, and
  // without a primary name the typed one stands alone.
  return (
    <StyledTouchableOpacity
      {...CARD}
      backgroundColor="surface-subdued"
      onPress={() => onPress(address)}
    >
      <View flexDirection="row" gap="4">
        {primaryName && (
          <Text variant="body-m-strong" color="text-highlight" numberOfLines={1} maxWidth="60%">
            {primaryName}
          </Text>
        )}
        {primaryName !== normalized && (
          <Text variant="body-m-strong" numberOfLines={1} flexShrink={1}>
            {primaryName ? `(${normalized})` : normalized}
          </Text>
        )}
      </View>
      <Text variant="body-xs" color="text-subdued">
        {address}
      </Text>
    </StyledTouchableOpacity>
  );
}
