/*
 * Lets the user search, hide and remove the account's collections. The search field reports its
 * text after a pause in typing, the text becomes a filter for `useCollectionIds`, and the
 * resulting ids go to a list whose rows load their own data. A removal passes from the row through
 * `askToRemove` to the store. When the screen is removed, editing ends and the collections are
 * reloaded.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ScreenBox, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import type { Collection } from 'app/holdings/collections/Collection';
import { removeCustomCollection } from 'app/holdings/collections/customCollections';
import { setEditingAssetList } from 'app/holdings/portfolioSlice';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { FailedCollections } from 'app/holdings/ui/FailedCollections';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { useCollectionIds } from 'app/holdings/ui/useCollections';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { useIsEditingAssetList } from 'app/holdings/ui/usePortfolioState';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { useCallback, useEffect, useState } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CollectionItem } from './CollectionItem';
import { askToRemove, FooterLink, NoResult, useEditButton } from './listParts';
import { SearchOrAddTokenInput } from './SearchOrAddTokenInput';

const label = appLabels.manageNfts;
/**
 * Placeholders, rows and `getItemLayout` share this value. It lets the list place a row without
 * measuring it, such as row 10 at 620, which holds only while there is no header or separator.
 */
const ROW_HEIGHT = 62;
const BATCH = 14;
/**
 * Replaces the search field's shorter default of 400.
 */
const SEARCH_DELAY_MS = 700;
const BONES = [0, 1, 2].map(row => (
  <View key={row} height={ROW_HEIGHT} justifyContent="center">
    <TokenWatchlistItemBone />
  </View>
));

/** The screen where the user chooses which collections the portfolio shows. */
export function ManageNFTs() {
  const navigation = useCompositedMainNavigation();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState('');
  // Symbols and names are converted to lower case for the comparison as well. The address is
  // compared as it is, so it matches only if it is stored in lower case.
  const query = text.toLowerCase();
  // An empty query matches every collection, because each string includes the empty one. A symbol
  // must match as a whole: "abc" finds the symbol ABC, but ABCD only if its name or address
  // contains the text. `useCallback` gives `useCollectionIds` a new filter only when the query
  // changes.
  const matches = useCallback(
    ({ address, symbol, name }: Collection) =>
      address.includes(query) ||
      symbol.toLowerCase() === query ||
      name.toLowerCase().includes(query),
    [query],
  );
  const { ids, error, isLoading } = useCollectionIds(matches);
  const isEditing = useIsEditingAssetList();
  const isViewOnly = useIsViewOnly();
  const openCustom = useLatestHandler(() => navigation.navigate('AddCustomNFTs'));
  const dispatch = useAppDispatch();
  // One handler serves all rows, which pass their own id. The rows are memoized, so a function
  // created on each render would re-render them all.
  const remove = useLatestHandler((sigId: string, isCustom: boolean) =>
    askToRemove({
      isCustom,
      listedStays: label.listedStays,
      remove: () => void dispatch(removeCustomCollection(sigId)),
    }),
  );
  useEditButton();
  useReloadOnLeaving();
  // The rows depend on `isEditing`, which isn't part of `data`, so the list learns of it through
  // `extraData`. The footer link appears only with a search text, and not for a view-only wallet.
  return (
    <ScreenBox px="0" edges={[]} backgroundColor="surface-subdued">
      <SearchOrAddTokenInput
        isHidden={isEditing}
        delayMs={SEARCH_DELAY_MS}
        addLabel={label.addByAddress}
        onSearch={setText}
        onAddCustomToken={openCustom}
      />
      <FlatList
        data={ids ?? []}
        extraData={isEditing}
        keyExtractor={sigId => sigId}
        getItemLayout={(_, index) => ({ index, length: ROW_HEIGHT, offset: index * ROW_HEIGHT })}
        renderItem={({ item }) => (
          <CollectionItem
            sigId={item}
            height={ROW_HEIGHT}
            isEditing={isEditing}
            onRemove={remove}
          />
        )}
        initialNumToRender={BATCH}
        maxToRenderPerBatch={BATCH}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: Math.max(bottom, 32) + 45 }}
        ListEmptyComponent={
          <NoRows
            isLoading={isLoading}
            // Only a list that has loaded can be without a match.
            isSearched={text !== '' && ids !== undefined}
            hasFailed={Boolean(error)}
          />
        }
        ListFooterComponent={
          isViewOnly || !text ? undefined : (
            <FooterLink text={label.missing} link={label.addCustom} onPress={openCustom} />
          )
        }
      />
    </ScreenBox>
  );
}

interface NoRowsProps {
  isLoading: boolean;
  isSearched: boolean;
  hasFailed: boolean;
}

/**
 * The cases overlap, so their order counts. A search without a match in a loaded list is reported
 * as such even if there is an error, too; the failure shows only without a search text or without
 * any loaded list.
 */
function NoRows({ isLoading, isSearched, hasFailed }: NoRowsProps) {
  const navigation = useCompositedMainNavigation();
  const isViewOnly = useIsViewOnly();
  if (isLoading) return BONES;
  if (isSearched) return <NoResult />;
  if (hasFailed) return <FailedCollections />;
  // `replace` takes this screen off the stack, so going back from the deposit screen doesn't
  // return to it.
  return (
    <AssetsRetry
      isNft
      isEmpty
      emptyTitle={label.empty.title}
      emptyMessage={label.empty.message}
      onReceive={isViewOnly ? undefined : () => navigation.replace('Deposit')}
    />
  );
}

/**
 * `beforeRemove` fires when the screen leaves the stack, not when another one opens on top.
 * Opening the form for a custom collection therefore neither ends editing nor reloads.
 */
function useReloadOnLeaving(): void {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['collections']);
  // The editing mode is kept in the store and would outlast the screen, and the token screen reads
  // the same flag. The reload starts only after the awaited frame, so it doesn't run inside the
  // event handler.
  const leave = useLatestHandler(() => {
    dispatch(setEditingAssetList(false));
    void WaitForNextFrame().then(reload);
  });
  // `addListener` returns the function that unsubscribes, which the effect passes on as its
  // cleanup.
  useEffect(() => navigation.addListener('beforeRemove', leave), [navigation, leave]);
}
