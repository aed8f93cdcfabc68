/*
 * Lists the account's fungible tokens in the home tab, with placeholders while they load and a
 * message if there are none. The ids pass two limits: `useListPages` cuts them to the pages
 * reached so far, and `useGradually` lets the rows of these pages in two at a time. `isWaiting`
 * follows `isLoading` with a delay and ties both together: until it ends, the placeholders stay
 * and the events for paging are ignored.
 */
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { FailedTokens } from 'app/holdings/ui/FailedTokens';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { useCommonFungibleFilter, useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { memo, useState } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { TokenWatchListItem } from './TokenWatchListItem';
import { useGradually } from './useGradually';
import { useListPages } from './useListPages';

const { empty } = appLabels.manageTokens;
const PAGE_SIZE = 10;
const ROWS_AT_ONCE = 2;
/**
 * `Rows` reserves space with this height and `GAP`. If a real row has another height, the page
 * jumps when the reservation ends.
 */
const ROW_HEIGHT = 42;
/**
 * `Rows` converts this with `Number`, so it must stay a numeric string.
 */
const GAP = '20';
const BONES = Array.from({ length: 6 }, (_, index) => (
  <View key={index} height={ROW_HEIGHT} justifyContent="center">
    <TokenWatchlistItemBone />
  </View>
));

/** The listed tokens. Ten more appear each time the user scrolls to the end of the tab. */
export const TokenWatchlist = memo(function TokenWatchlist() {
  const { ids, error, isLoading } = useFungibleTokenIds(useCommonFungibleFilter());
  // The placeholders stay until the first rows are rendered: slow phones would show an empty list in between.
  const [isWaiting, setWaiting] = useState(isLoading);
  const shown = useListPages(ids, {
    pageSize: PAGE_SIZE,
    isLoading: isWaiting,
    more: 'loadMoreTokens',
    reset: 'resetTokenList',
  });
  const total = shown?.length ?? 0;
  // Rows that exist stay when a page is added: if the total goes from 10 to 20, the count goes on
  // with 12, 14 and so on.
  const count = useGradually(total, ROWS_AT_ONCE);
  // Waiting starts together with loading, but ends only when a first row is due or the list is
  // empty. With 10 ids just loaded, the count is still 0 and the placeholders stay; the timer
  // makes it 2, and the next render ends the wait. Setting state while rendering can't loop here,
  // because afterwards both values are equal.
  if (isWaiting !== isLoading && (isLoading || count > 0 || total === 0)) setWaiting(isLoading);
  return (
    <View>
      {!isWaiting &&
        (shown?.length ? (
          <Rows ids={shown} count={count} />
        ) : (
          <NoRows hasFailed={Boolean(error)} />
        ))}
      <LoadingLayer isLoading={isWaiting} px="20" gap={GAP}>
        {BONES}
      </LoadingLayer>
    </View>
  );
});

/** Renders the first `count` rows, and reserves the height of all of them. */
function Rows({ ids, count }: { ids: string[]; count: number }) {
  // There is one gap fewer than rows: 10 ids need 10 * (42 + 20) - 20 = 600. Once all rows are
  // rendered, their real height applies.
  const room = ids.length * (ROW_HEIGHT + Number(GAP)) - Number(GAP);
  return (
    <View role="list" px="20" gap={GAP} minHeight={count < ids.length ? room : undefined}>
      {ids.slice(0, count).map(sigId => (
        <ReanimatedView key={sigId} role="listitem" entering={FadeIn}>
          <TokenWatchListItem sigId={sigId} />
        </ReanimatedView>
      ))}
    </View>
  );
}

/**
 * Used only when there are no ids. An error that comes along with ids isn't shown, since the rows
 * take precedence.
 */
const NoRows = ({ hasFailed }: { hasFailed: boolean }) => (
  <ReanimatedView entering={FadeIn}>
    {hasFailed ? (
      <FailedTokens />
    ) : (
      <AssetsRetry isEmpty emptyTitle={empty.title} emptyMessage={empty.message} />
    )}
  </ReanimatedView>
);
