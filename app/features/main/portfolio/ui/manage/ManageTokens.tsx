/*
 * Lists the account's own tokens together with those that a search finds, each with a switch, or
 * with a remove button while editing. The search text goes to `useRows`, which orders and filters
 * the own tokens and appends the found ones. The two kinds keep their state in different places:
 * an own token is on unless the store lists it as hidden, a found one is on if it is among the
 * chosen tokens. Switching, removing and `isOn` all branch on `found` and have to stay in
 * agreement.
 */
import { useCurrentChainConfig, useIsCustomRpcActive } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { ScreenBox, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { togglePortfolioFungible } from 'app/holdings/hiddenAssets';
import { removeCustomToken } from 'app/holdings/tokens/customTokens';
import { FailedTokens } from 'app/holdings/ui/FailedTokens';
import { useIgnoreTokenIds, useIsEditingAssetList } from 'app/holdings/ui/usePortfolioState';
import { useFungibleTokenList } from 'app/holdings/ui/useTokens';
import { alert } from 'app/platform/alert';
import { useIsViewOnly, useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo, useState } from 'react';
import { FlatList } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { filterPattern } from '../../rules/filterPattern';
import { askToRemove, FooterLink, NoResult, useEditButton } from './listParts';
import { ManageTokenItem } from './ManageTokenItem';
import { SearchOrAddTokenInput } from './SearchOrAddTokenInput';
import { fromToken, type TokenRow } from './TokenRow';
import { useChosenTokens } from './useChosenTokens';
import { useFoundTokens } from './useFoundTokens';

const label = appLabels.manageTokens;
const BATCH = 14;

/** The screen where the user chooses which tokens the portfolio lists, and searches for more. */
export function ManageTokens() {
  const navigation = useCompositedMainNavigation();
  const [query, setQuery] = useState('');
  // Converted once here, so the local filter and the server search work with the same lower-case
  // text.
  const search = useLatestHandler((text: string) => setQuery(text.toLowerCase()));
  const isEditing = useIsEditingAssetList();
  const isViewOnly = useIsViewOnly();
  const { rows, isMissing, isSearching, hasFailed, searchAgain } = useRows(query);
  const { chosen, choose, forget } = useChosenTokens();
  const hidden = useIgnoreTokenIds();
  const openCustom = useLatestHandler(() => navigation.navigate('AddCustomToken'));
  useEditButton();

  const dispatch = useAppDispatch();
  // The native token is handled first, so its switch only explains why it stays and changes
  // nothing. `choose` is told the wanted state, whereas the store action gets just the id and
  // turns the current state around.
  const toggle = useLatestHandler((row: TokenRow, isOn: boolean) => {
    if (row.isNative) return alert({ title: label.notice, message: label.nativeStays });
    if (row.found) choose(row, isOn);
    else void dispatch(togglePortfolioFungible(row.sigId));
  });
  const remove = useLatestHandler((row: TokenRow) =>
    askToRemove({
      isCustom: row.isCustom,
      listedStays: label.listedStays,
      // `forget` is called for own tokens, too. A token that was found and chosen earlier may be
      // an own one by now, and an entry left among the chosen would put its row back into `shown`.
      // The store is involved only for own tokens.
      remove: () => {
        forget(row.sigId);
        if (!row.found) void dispatch(removeCustomToken(row.sigId));
      },
    }),
  );

  // Without a search text, found tokens stay visible if they were switched on.
  const shown = useMemo(() => {
    // A chosen token may also be in `rows`. Adding it again would give two rows the same key: rows
    // a, b and chosen b, c must become a, b, c.
    const listed = new Set(rows.map(({ sigId }) => sigId));
    return query ? rows : [...rows, ...chosen.filter(({ sigId }) => !listed.has(sigId))];
  }, [rows, chosen, query]);
  const isOn = ({ sigId, found }: TokenRow) =>
    found ? chosen.some(row => row.sigId === sigId) : !hidden.includes(sigId);
  // What isn't in the portfolio can't be removed from it.
  const listed = isEditing ? shown.filter(row => !row.found || isOn(row)) : shown;

  // Empty view and footer share the states between them. While a search runs or after it failed,
  // the footer says so and the empty view stays blank, unless the own tokens couldn't be loaded.
  // The link for adding a token comes last and is left out for a view-only wallet.
  return (
    <ScreenBox px="0" edges={[]} backgroundColor="surface-subdued">
      <SearchOrAddTokenInput isHidden={isEditing} onSearch={search} onAddCustomToken={openCustom} />
      <FlatList
        data={listed}
        extraData={isEditing}
        keyExtractor={({ sigId }) => sigId}
        renderItem={({ item }) => (
          <ManageTokenItem
            row={item}
            isOn={isOn(item)}
            isEditing={isEditing}
            onToggle={toggle}
            onRemove={remove}
          />
        )}
        initialNumToRender={BATCH}
        maxToRenderPerBatch={BATCH}
        // Each batch re-renders all rows that exist. With the default, these are hundreds.
        windowSize={3}
        keyboardDismissMode="interactive"
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingTop: 16, paddingHorizontal: 20, paddingBottom: 65 }}
        ItemSeparatorComponent={Gap}
        ListFooterComponentStyle={{ marginTop: 16 }}
        ListEmptyComponent={
          isMissing ? <FailedTokens /> : isSearching || hasFailed ? undefined : <NoResult />
        }
        ListFooterComponent={
          isSearching ? (
            <ReanimatedView entering={FadeIn} alignItems="center" mt="24">
              <CircleIndicator size={24} />
            </ReanimatedView>
          ) : hasFailed ? (
            <FooterLink
              text={label.searchFailed}
              link={appLabels.failure.tryAgain}
              onPress={searchAgain}
            />
          ) : isViewOnly ? undefined : (
            <FooterLink text={label.missing} link={label.addCustom} onPress={openCustom} />
          )
        }
      />
      <ToastContainer $custom topInset={0} />
    </ScreenBox>
  );
}

/**
 * A separator counts as part of its row. A `gap` in `contentContainerStyle` doesn't: the list would underestimate the
 * height of its rows, and render all of them after a scroll.
 */
const Gap = () => <View height={16} />;

/** The account's own tokens that match the query, and then those that the server finds. */
function useRows(query: string) {
  const { tokens, error } = useFungibleTokenList();
  const hidden = useAppSelector(state => state.portfolio.ignoreTokens);
  const owner = useOwnerAddress();
  // The order below depends on this flag instead of `tokens`, so it is set when the tokens first
  // arrive, and a later refresh doesn't shuffle the rows.
  const isLoaded = tokens !== undefined;
  // Shown tokens come first. A row that is switched on or off keeps its place until the next search.
  // biome-ignore lint/correctness/useExhaustiveDependencies: switching a token must not move its row.
  const order = useMemo(() => {
    // Hidden ids are stored per owner, and an owner or id without an entry counts as shown.
    const isHidden = (sigId: string) => hidden[owner]?.[sigId] === true;
    const ids = (tokens ?? []).map(({ sigId }) => sigId);
    // With ids a, b, c and b hidden, the order is a, c, b. If b is then switched on, it stays last
    // until the query or the owner changes.
    const shownFirst = [...ids.filter(id => !isHidden(id)), ...ids.filter(isHidden)];
    return new Map(shownFirst.map((sigId, place) => [sigId, place]));
  }, [query, owner, isLoaded]);
  const own = useMemo(() => {
    // A token that arrived after the order was set has no place in it and goes to the end. Several
    // of them keep their sequence, because the sort is stable.
    const placeOf = ({ sigId }: TokenRow) => order.get(sigId) ?? order.size;
    // `map` creates a new array, so sorting in place leaves `tokens` untouched.
    return (tokens ?? []).map(fromToken).sort((a, b) => placeOf(a) - placeOf(b));
  }, [tokens, order]);

  // The server doesn't know custom networks.
  const isCustomRpc = useIsCustomRpcActive();
  // `isCustomRpc` is read in a statement of its own, since a hook behind `&&` would be skipped on
  // some renders.
  const isCustomNetwork = useCurrentChainConfig()?.isCustom && isCustomRpc;
  const isViewOnly = useIsViewOnly();
  const isLocalOnly = isViewOnly || isCustomNetwork;
  // The hook can't be called conditionally, so a wallet or network without server search passes
  // the text of an empty search field.
  const { found, ...search } = useFoundTokens(isLocalOnly ? '' : query);
  const rows = useMemo(() => {
    // Built from all own tokens, not just the matching ones, so that a token of the account never
    // appears as a found one. With own tokens a and b, a query that matches only a, and b and c
    // found, the rows are a and c.
    const listed = new Set(own.map(({ sigId }) => sigId));
    const matching = query ? own.filter(row => filterPattern(query, row)) : own;
    return [...matching, ...found.filter(({ sigId }) => !listed.has(sigId))];
  }, [own, found, query]);
  // `isMissing` concerns the own tokens alone, and an error doesn't count while there are tokens
  // to show. The state of the server search comes separately, from `search`.
  return { rows, isMissing: !tokens && error !== undefined, ...search };
}
