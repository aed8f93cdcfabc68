/*
 * Lists the account's visible collections in the portfolio tab. The IDs pass through a filter for
 * hidden collections, are grouped into pairs and then cut to the pages reached so far, and each
 * pair becomes one row. While loading, only placeholder bones are shown; afterwards either the
 * rows or an explanation of why there are none.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { SweepingLight } from 'app/design-system/shimmer/Shimmer';
import type { Collection } from 'app/holdings/collections/Collection';
import { toBatches } from 'app/holdings/toBatches';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { FailedCollections } from 'app/holdings/ui/FailedCollections';
import { useCollectionIds } from 'app/holdings/ui/useCollections';
import { useIgnoreCollectionIds } from 'app/holdings/ui/usePortfolioState';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { memo, useCallback, useMemo } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { CollectionWatchItemRow } from './CollectionWatchItemRow';
import { useListPages } from './useListPages';

const label = appLabels.manageNfts;
/** Counted in rows, each with two collections. */
const PAGE_SIZE = 4;

/** The collections that aren't hidden. Eight more appear each time the user scrolls to the end of the tab. */
export const CollectionWatchlist = memo(function CollectionWatchlist() {
  const hidden = useIgnoreCollectionIds();
  // Keeps its identity until the hidden list changes, so the hook that takes it doesn't get a new
  // filter on each render.
  const isShown = useCallback(({ sigId }: Collection) => !hidden.includes(sigId), [hidden]);
  const { ids, error, isLoading } = useCollectionIds(isShown);
  // Five IDs make three rows, the last with one ID. Memoized, so that the memoized row components
  // receive the same arrays again and can skip rendering.
  const rows = useMemo(() => toBatches(ids ?? [], 2), [ids]);
  const shown = useListPages(rows, {
    pageSize: PAGE_SIZE,
    isLoading,
    more: 'loadMoreCollections',
    reset: 'resetCollectionList',
  });
  // An error matters only when there is nothing to show: rows that are available stay visible
  // despite it.
  return (
    <View>
      {!isLoading && shown?.length ? (
        <View role="list">
          {shown.map(sigIds => (
            <CollectionWatchItemRow key={sigIds.join()} sigIds={sigIds} />
          ))}
        </View>
      ) : (
        !isLoading && <NoRows hasFailed={Boolean(error)} hasHidden={hidden.length > 0} />
      )}
      <LoadingLayer isLoading={isLoading} px="20" gap="16">
        {BONES}
      </LoadingLayer>
    </View>
  );
});

/**
 * Two rows of two, built once because they depend on no props. Bone is a hoisted function and
 * SQUARE is read only when a bone renders, so both can be declared further down.
 */
const BONES = [0, 1].map(row => (
  <View key={row} flexDirection="row" gap="16" aria-hidden testID="shimmerInner">
    <Bone />
    <Bone />
  </View>
));

function Bone() {
  return (
    <View
      flex={1}
      borderRadius="16"
      overflow="hidden"
      backgroundColor="surface-secondary-default"
      style={SQUARE}
    >
      <SweepingLight />
    </View>
  );
}

const SQUARE = { aspectRatio: 1 };

/**
 * A failure takes precedence over the empty messages. If collections are hidden, the text says so
 * and no receive button is offered, as the list isn't empty for lack of NFTs. A view-only wallet
 * gets no such button either.
 */
function NoRows({ hasFailed, hasHidden }: { hasFailed: boolean; hasHidden: boolean }) {
  const navigation = useCompositedMainNavigation();
  const isViewOnly = useIsViewOnly();
  return (
    <ReanimatedView entering={FadeIn}>
      {hasFailed ? (
        <FailedCollections />
      ) : (
        <AssetsRetry
          isNft
          isEmpty
          emptyTitle={hasHidden ? undefined : label.empty.title}
          emptyMessage={hasHidden ? label.allHidden : label.empty.message}
          onReceive={hasHidden || isViewOnly ? undefined : () => navigation.navigate('Deposit')}
        />
      )}
    </ReanimatedView>
  );
}
