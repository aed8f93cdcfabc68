/*
 * Resolves the collection named in the route and shows its page: a folding header, a grid of NFTs
 * with an overview on top, and a button that leads back to the top. One shared scroll offset
 * connects them, written by the grid and read by the header and the button. `CollectionInfo`
 * guards the page, so that `Details` and its hooks run only with a collection at hand. Pulling
 * down reloads the collections and this list of NFTs together.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { Back2TopButton } from 'app/core/navigation/Back2TopButton';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox, useSorrel } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { SCREEN_HEIGHT } from 'app/design-system/screen/screenSizes';
import { Haptick } from 'app/design-system/touchable/Haptick';
import type { Collection } from 'app/holdings/collections/Collection';
import { useCollection } from 'app/holdings/ui/useCollections';
import { useCollectionsReload } from 'app/holdings/ui/usePortfolioReload';
import { RefreshControl } from 'app/platform/refreshControl';
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { type FlatList, StyleSheet } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useHeldAsset } from '../useHeldAsset';
import { useCollectionNfts } from '../useNfts';
import { CollectionHeader } from './CollectionHeader';
import { CollectionNftGrid } from './CollectionNftGrid';
import { CollectionOverview } from './CollectionOverview';
import { BANNER_HEIGHT } from './collectionHeaderSizes';

/**
 * The warning that `useHeldAsset` gets for a collection that is no longer held.
 */
const LOST = { content: appLabels.collectionDetails.lost, intent: 'warning' } as const;

/** One collection of the current account. The screen closes when the account no longer holds any of it. */
export function CollectionInfo() {
  const { sigId } = useRoute<RouteProp<MainParams, 'CollectionInfo'>>().params;
  const collection = useHeldAsset(useCollection(sigId), LOST);
  return collection ? <Details collection={collection} /> : null;
}

/**
 * Half a screen. The button's limit adds `BANNER_HEIGHT` to it, so on a screen 800 high it is 400
 * plus the banner.
 */
const SHOW_BACK2TOP_OFFSET = SCREEN_HEIGHT / 2;
/**
 * Given twice in the gradient, whose three colours are evenly spaced, so the lower half of the
 * page has this one colour. The shade in `CollectionNftGrid` ends in the same colour and must be
 * changed with it.
 */
const DEPTH = 'rgba(14, 19, 28, 1)';

function Details({ collection }: { collection: Collection }) {
  const { top, bottom } = useSafeAreaInsets();
  const { colors } = useSorrel();
  // Lets the button scroll the list. It is null until the grid is mounted, hence the `?.` in the
  // button's handler.
  const grid = useRef<FlatList>(null);
  // A shared value and not state, because state would render the whole page again as it scrolls.
  const contentOffset = useSharedValue(0);
  const list = useCollectionNfts(collection);
  const reload = useCollectionsReload();

  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    // A second pull during a refresh is ignored, so the requests aren't doubled and the indicator
    // isn't hidden too early.
    if (isRefreshing) return;
    setRefreshing(true);
    Haptick.tremble({ iOSOnly: true });
    // `allSettled` doesn't reject when one of the requests fails. With `Promise.all`, a failure
    // would skip the next line, and the indicator would stay and block further pulls.
    await Promise.allSettled([reload(), list.refresh()]);
    setRefreshing(false);
  };
  return (
    <ScreenBox
      px="0"
      edges={[]}
      backwardLayers={
        <LinearGradient
          colors={[colors['surface-neutral-subdued'], DEPTH, DEPTH]}
          style={StyleSheet.absoluteFill}
        />
      }
    >
      {/* Placed before the NFTs, which load more and more, so that keyboard users can reach it. */}
      <CollectionHeader collection={collection} contentOffset={contentOffset} />
      <CollectionNftGrid
        ref={grid}
        list={list}
        contentOffset={contentOffset}
        header={<CollectionOverview collection={collection} />}
        contentContainerStyle={{
          paddingTop: top + BANNER_HEIGHT + 50,
          paddingBottom: Math.max(bottom, 24) + 50,
        }}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={refresh}
            progressViewOffset={Math.max(top, 32) + BANNER_HEIGHT + 25}
            tintColor={colors['icon-subdued']}
          />
        }
      />
      <Back2TopButton
        contentOffset={contentOffset}
        scrollLimitOffset={SHOW_BACK2TOP_OFFSET + BANNER_HEIGHT}
        size={32}
        xOffset={18}
        yOffset={bottom + 20}
        onPress={() => grid.current?.scrollToOffset({ offset: 0, animated: true })}
      />
    </ScreenBox>
  );
}
