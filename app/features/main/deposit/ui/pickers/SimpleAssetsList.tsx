/*
 * Shows deposit assets in a list under a search field that stays in place, and reports the tapped
 * asset to the caller. The search text is local state, and the visible rows are derived from it
 * and `data` on each render. When no row is visible, `data` decides between placeholders for
 * loading and a message that nothing was found.
 */
import { Text, View } from 'app/design-system';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { trimMarks } from 'kits/trimMarks';
import { memo, useState } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DepositAsset } from '../../rules/depositAssets';

/**
 * The least bottom inset to reckon with. An inset of 34 gives a padding of 34 + 45 = 79, while a
 * phone without an inset gets 32 + 45 = 77.
 */
const LEAST_SPACE_BELOW = 32;

interface SimpleAssetsListProps {
  /** `undefined` while it loads. */
  data: DepositAsset[] | undefined;
  onItemPress: (asset: DepositAsset) => void;
}

/** A searchable list of assets to deposit. */
export function SimpleAssetsList({ data, onItemPress }: SimpleAssetsListProps) {
  const { bottom } = useSafeAreaInsets();
  const [search, setSearch] = useState('');
  // Both sides are compared in lower case, so "eth" finds the symbol "WETH" as well as the name
  // "Ethereum". An empty `sought` is contained in any text and keeps the whole list.
  const sought = trimMarks(search).toLowerCase();
  // Stays `undefined` while `data` is, which the list treats as empty.
  const shown = data?.filter(({ symbol, name }) =>
    [symbol, name].some(text => text.toLowerCase().includes(sought)),
  );
  // The key joins chain and address because the same address can occur on several chains. Taps on
  // a row count even while the keyboard is open, thanks to `keyboardShouldPersistTaps`.
  return (
    <FlatList
      data={shown}
      keyExtractor={({ chainId, address }) => `${chainId} ${address}`}
      renderItem={({ item }) => (
        <View pt="20">
          <SimpleTokenItem asset={item} onPress={onItemPress} />
        </View>
      )}
      ListHeaderComponent={
        <View backgroundColor="surface-subdued">
          <DefaultTextInput
            isSearch
            height={36}
            placeHolder={commonLabel.search}
            accessibilityLabel={commonLabel.search}
            value={search}
            onChangeText={setSearch}
            onClear={() => setSearch('')}
          />
        </View>
      }
      stickyHeaderIndices={STICKY}
      ListEmptyComponent={
        data ? (
          <Text color="text-subdued" textAlign="center" mt="52">
            {appLabels.depositAssets.none}
          </Text>
        ) : (
          <TokenListBone />
        )
      }
      bounces={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      contentContainerStyle={{
        paddingHorizontal: 16,
        paddingBottom: Math.max(bottom, LEAST_SPACE_BELOW) + 45,
      }}
    />
  );
}

/**
 * Index 0 is the list's header, here the search field. The rows scroll beneath it.
 */
const STICKY = [0];

/**
 * Has no horizontal padding of its own, since the list's content container already adds 16.
 */
const TokenListBone = () => (
  <View gap="20" pt="20">
    <TokenWatchlistItemBone />
    <TokenWatchlistItemBone />
    <TokenWatchlistItemBone />
  </View>
);

interface SimpleTokenItemProps {
  asset: DepositAsset;
  onPress: (asset: DepositAsset) => void;
}

/**
 * Memoized, so typing in the search field doesn't draw the remaining rows again. This works only
 * while `onPress` and the asset objects keep their identity between renders.
 */
const SimpleTokenItem = memo(function SimpleTokenItem({ asset, onPress }: SimpleTokenItemProps) {
  const { logoUrl, chainId, symbol, name } = asset;
  return (
    <StyledTouchableOpacity
      height={40}
      flexDirection="row"
      alignItems="center"
      gap="12"
      onPress={() => onPress(asset)}
    >
      <TokenBadge source={logoUrl} chainId={chainId} />
      <View flex={1}>
        <Text variant="body-m-strong" numberOfLines={1}>
          {symbol.toUpperCase()}
        </Text>
        <Text variant="body-xs" color="text-subdued" numberOfLines={1}>
          {name}
        </Text>
      </View>
    </StyledTouchableOpacity>
  );
});
