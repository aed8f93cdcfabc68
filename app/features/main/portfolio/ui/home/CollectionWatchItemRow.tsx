/*
 * Draws one row of the collection grid with up to two square cells. The row gets only IDs, and
 * each cell looks up its own collection by ID, so the row itself needs no collection data.
 * Pressing a cell opens that collection's screen with the same ID.
 */
import { pluralize } from 'app/amounts/formatNumbers';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { NftBadge } from 'app/holdings/ui/NftBadge';
import { NftReelItem } from 'app/holdings/ui/NftReelItem';
import { useCollection } from 'app/holdings/ui/useCollections';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';

/** One or two collections side by side. */
export const CollectionWatchItemRow = memo(function CollectionWatchItemRow({
  sigIds: [first, second],
}: {
  /**
   * IDs after the second are ignored, so the caller has to split its list into pairs.
   */
  sigIds: string[];
}) {
  // When the second ID is missing, an empty view takes its half. Without it a lone cell would
  // stretch over the full width and, being square, double in height.
  return (
    <ReanimatedView role="listitem" entering={FadeIn} flexDirection="row" px="20" gap="16" mb="16">
      {first && <CollectionCell sigId={first} />}
      {second ? <CollectionCell sigId={second} /> : <View flex={1} />}
    </ReanimatedView>
  );
});

function CollectionCell({ sigId }: { sigId: string }) {
  const navigation = useCompositedMainNavigation();
  // The lookup can find nothing. The cell then still renders, with empty image addresses and the
  // fallback name. A missing amount counts as 0 for the noun, which is plural only above 1: 0 and
  // 1 take the singular, 5 the plural.
  const { name, amount, logoUrl = '', bannerUrl = '', chainId } = useCollection(sigId) ?? {};
  return (
    <BouncingPressable
      containerProps={{ flex: 1 }}
      borderRadius="16"
      borderWidth={1}
      borderColor="surface-neutral-opacity"
      overflow="hidden"
      style={styles.square}
      onPress={() => navigation.navigate('CollectionInfo', { sigId })}
    >
      <NftReelItem bannerUrl={bannerUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View
        position="absolute"
        left={0}
        right={0}
        bottom={0}
        flexDirection="row"
        alignItems="center"
        gap="8"
        px="8"
        overflow="hidden"
        style={styles.footer}
      >
        <SafeBlurView containerProps={{ backgroundColor: 'surface-neutral-opacity' }} />
        <NftBadge source={logoUrl} chainId={chainId} />
        <View flex={1}>
          <Text variant="body-s-strong" numberOfLines={1}>
            {name ?? FallbackString}
          </Text>
          <PrettyAmount
            asterisk
            variant="body-s"
            minimum={0}
            suffix={pluralize(Number(amount ?? 0) > 1 ? 2 : 1, 'item')}
          >
            {amount}
          </PrettyAmount>
        </View>
      </View>
    </BouncingPressable>
  );
}

/**
 * The footer covers a third of the square: about 50 of a cell that is 150 wide and high.
 */
const styles = StyleSheet.create({ square: { aspectRatio: 1 }, footer: { height: '33.3%' } });
