/*
 * Shows pages of NFTs as a virtualised list whose items are rows of two tiles. The NFTs are cut
 * into rows, and `NftRow` and `NftTile` draw them; a tap on a tile opens that NFT's details.
 * Further pages are requested when the end comes near, and also whenever the content is still too
 * short to scroll far. The footer shows the loading and failure states, while the empty notice
 * appears only when neither applies. The scroll handler also passes the position on to the page's
 * other parts.
 */
import type { Paging } from 'app/core/api/usePaging';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import appLabels from 'app/design-system/labels/appLabels';
import { ListFailure } from 'app/design-system/list/ListFailure';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { NFT_PAGE_SIZE } from 'app/holdings/collections/nfts';
import { toBatches } from 'app/holdings/toBatches';
import { NftReelItem } from 'app/holdings/ui/NftReelItem';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactElement, type Ref, useMemo } from 'react';
import { type FlatList, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { FadeIn, useAnimatedScrollHandler } from 'react-native-reanimated';

/**
 * `NftRow` takes exactly two NFTs from a row. With a larger number here, the rest of each row
 * wouldn't be shown.
 */
const COLUMNS = 2;
/** More than fit on a screen. */
const ROWS_AT_ONCE = 4;
/** The next page is fetched when the end of the grid is less than half a screen away. */
const LOOK_AHEAD = 0.5;

interface CollectionNftGridProps {
  ref: Ref<FlatList>;
  /**
   * The paging state and the NFTs loaded so far. The whole object is spread into the footer, which
   * takes only the paging fields from it.
   */
  list: Paging & { nfts: NftItem[] };
  /**
   * Written here on scroll. The caller passes the same value to the header and the button.
   */
  contentOffset: ScrollOffset;
  /** Scrolls with the grid. */
  header: ReactElement;
  refreshControl: ReactElement;
  contentContainerStyle: ViewStyle;
}

/** The account's NFTs of a collection, two in a row. Only those near the screen are rendered. */
export function CollectionNftGrid({
  list,
  contentOffset,
  header,
  ...props
}: CollectionNftGridProps) {
  const { nfts } = list;
  // While `nfts` is the same array, the rows keep their identity, so the memoised `NftRow` can
  // skip rendering when only the paging state changes.
  const rows = useMemo(() => toBatches(nfts, COLUMNS), [nfts]);
  const { height } = useWindowDimensions();
  // Runs on the UI thread and writes the shared value there, so the header can follow the finger
  // even when the JavaScript thread is busy.
  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    contentOffset.value = y;
  });
  return (
    <Animated.FlatList
      {...props}
      data={rows}
      keyExtractor={([first]) => first?.sigId ?? ''}
      renderItem={({ item }) => <NftRow row={item} />}
      ListHeaderComponent={<View mb="24">{header}</View>}
      ListEmptyComponent={list.isLoading || list.isError ? undefined : <NoNfts />}
      ListFooterComponent={
        // No spinner for the second page: it is often fetched right after the first, which may not fill the screen.
        <Footer {...list} isLoadingMore={list.isLoadingMore && nfts.length > NFT_PAGE_SIZE} />
      }
      initialNumToRender={ROWS_AT_ONCE}
      maxToRenderPerBatch={ROWS_AT_ONCE}
      windowSize={5}
      onEndReached={list.loadMore}
      onEndReachedThreshold={LOOK_AHEAD}
      // The list doesn't call `onEndReached` if the first page doesn't fill the screen.
      onContentSizeChange={(_, length) => {
        // On a window 800 high, content shorter than 1.5 * 800 = 1200 asks for the next page. The
        // check runs again whenever the content's height changes, so short pages are followed by
        // more until that height is reached. The length includes the header, the footer and the
        // padding.
        if (length < (1 + LOOK_AHEAD) * height) list.loadMore();
      }}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      onScroll={onScroll}
    />
  );
}

/**
 * The last row may hold a single NFT. The empty view then takes the other half, because the tile
 * would otherwise stretch across the whole row and, being square, double in height.
 */
const NftRow = memo(function NftRow({ row: [first, second] }: { row: NftItem[] }) {
  return (
    <ReanimatedView entering={FadeIn} flexDirection="row" px="24" mb="14" gap="14">
      {first && <NftTile nft={first} />}
      {second ? <NftTile nft={second} /> : <View flex={1} />}
    </ReanimatedView>
  );
});

/**
 * `metadata` may be missing. The tile then keeps its place and stays pressable, with a general
 * label for screen readers, since the details need only `sigId`.
 */
function NftTile({ nft: { sigId, metadata } }: { nft: NftItem }) {
  const navigation = useCompositedMainNavigation();
  return (
    <BouncingPressable
      containerProps={{
        flex: 1,
        accessibilityLabel: metadata?.name ?? appLabels.holdings.unknown.name,
      }}
      borderRadius="16"
      overflow="hidden"
      backgroundColor="surface-neutral-opacity"
      style={styles.square}
      onPress={() => navigation.navigate('NFTDetails', { sigId })}
    >
      <NftReelItem
        bannerUrl={metadata?.image ?? ''}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
      />
    </BouncingPressable>
  );
}

/**
 * Has a fixed height, because it sits inside the scrolling content below the overview and has no
 * screen height to fill.
 */
const NoNfts = () => (
  <View height={300} alignItems="center" justifyContent="center">
    <Text color="text-subdued">{appLabels.collectionDetails.noPieces}</Text>
  </View>
);

/**
 * The three parts are independent of each other. A failure on a later page therefore appears below
 * the NFTs already loaded, with a button to try again. `isLoadingMore` is the grid's narrowed
 * value, which is set after the spread and so overrides the one in `list`.
 */
const Footer = ({ isLoading, isLoadingMore, isError, retry }: Paging) => (
  <>
    <LoadingLayer isLoading={isLoading} px="24" gap="14">
      {BONES}
      <LinearGradient colors={SHADE} style={styles.shade} />
    </LoadingLayer>
    {isLoadingMore && (
      <View alignItems="center" my="24">
        <CircleIndicator size={24} />
      </View>
    )}
    {isError && <ListFailure my="24" subtitle={appLabels.holdings.failed} onRetry={retry} />}
  </>
);

/** Fades to the background colour of the page's lower half. */
const SHADE = ['rgba(14, 19, 28, 0)', 'rgba(14, 19, 28, 1)'] as const;

/**
 * The height of a `square` follows from its width, so tiles and placeholders need no measured
 * size. `shade` covers the lowest 120 of the placeholders and lets touches through.
 */
const styles = StyleSheet.create({
  square: { aspectRatio: 1 },
  shade: { position: 'absolute', right: 0, bottom: 0, left: 0, height: 120, pointerEvents: 'none' },
});

/**
 * Two rows of two placeholders, with the same gap between columns as the real rows. They depend on
 * no props, so the elements are created once and reused.
 */
const BONES = [0, 1].map(row => (
  <View key={row} flexDirection="row" gap="14">
    <Shimmer borderRadius="16" style={styles.square} />
    <Shimmer borderRadius="16" style={styles.square} />
  </View>
));
