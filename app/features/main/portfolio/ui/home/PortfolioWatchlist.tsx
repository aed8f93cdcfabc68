/*
 * Switches the lower part of the home tab between tokens and collections. The active segment lives
 * in the store, not here, so that the surrounding list can choose what to reload and which event
 * to emit by the same value. A remote setting can replace the selector with a small gap.
 */
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { Segment } from 'app/design-system/tabs/Segment';
import { PortfolioSegment, setPortfolioSegment } from 'app/holdings/portfolioSlice';
import { usePortfolioSegment } from 'app/holdings/ui/usePortfolioState';
import { memo } from 'react';
import { CollectionWatchlist } from './CollectionWatchlist';
import { TokenWatchlist } from './TokenWatchlist';

const label = appLabels.portfolioHome;
/** In the order of `PortfolioSegment`. */
const ITEMS = [
  { title: label.tokens, value: 'tokens' },
  { title: label.collections, value: 'collections' },
];

/** What the account holds: its tokens, or its collections. */
export const PortfolioWatchlist = memo(function PortfolioWatchlist() {
  const dispatch = useAppDispatch();
  const segment = usePortfolioSegment();
  const isTokensOnly = useAppSelector(state => state.app.decodedConfig.disable_nft_portfolio);
  // A tap on the active segment neither dispatches nor tracks. The cast relies on `ITEMS`
  // following the order of the enum: the position of an item becomes the stored segment.
  const change = (index: number) => {
    if (index === segment) return;
    dispatch(setPortfolioSegment(index as PortfolioSegment));
    const tab_type = index === PortfolioSegment.Tokens ? 'Tokens Tab' : 'NFTs Tab';
    trackClick(TrackingCategory.Home, 'Change Home Tab', { tab_type });
  };
  // One of the two lists is mounted at a time, so switching discards the local state of the other.
  return (
    <>
      {isTokensOnly ? (
        <View height={12} />
      ) : (
        <Segment
          items={ITEMS}
          activedIndex={segment}
          onChangeIndex={change}
          mx="20"
          mb="20"
          borderRadius="12"
        />
      )}
      {segment === PortfolioSegment.Tokens ? <TokenWatchlist /> : <CollectionWatchlist />}
    </>
  );
});
