/*
 * Shows one held NFT, found by the `sigId` of the route, as a scrolling page beneath a fixed
 * header and fixed buttons. `Content` owns the scroll offset that links them: the page writes it,
 * and the header and the buttons read it to fade or slide.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox, ScrollView } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useHeldAsset } from '../useHeldAsset';
import { useNft } from '../useNfts';
import { NFTInfo } from './NFTInfo';
import { NftActions } from './NftActions';
import { NftBackground } from './NftBackground';
import { NAV_HEIGHT, NftHeader } from './NftHeader';

const LOST = { content: appLabels.nftDetails.invalid, intent: 'danger' } as const;

/** The screen of an NFT. It closes when the account no longer holds the NFT. */
export function NFTDetails() {
  const { sigId } = useRoute<RouteProp<MainParams, 'NFTDetails'>>().params;
  const nft = useHeldAsset(useNft(sigId), LOST);
  return nft ? <Content nft={nft} /> : null;
}

function Content({ nft }: { nft: NftItem }) {
  // The insets pad the page so that its ends can scroll clear of the overlays. With 47 above and
  // 34 below, the padding is 47 + 56 + 16 = 119 at the top and 34 + 180 = 214 at the bottom.
  const { top, bottom } = useSafeAreaInsets();
  const contentOffset = useSharedValue(0);
  return (
    <ScreenBox px="0" edges={[]} backwardLayers={<NftBackground source={nft.metadata?.image} />}>
      {/* Placed before the page, so that keyboard users reach the actions before scrolling hides them. */}
      <NftHeader
        name={nft.metadata?.name ?? appLabels.holdings.unknown.name}
        contentOffset={contentOffset}
      />
      <NftActions nft={nft} contentOffset={contentOffset} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          // Writing to a shared value moves the overlays without rendering the page again on each
          // scroll event.
          contentOffset.value = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={{
          paddingTop: top + NAV_HEIGHT + 16,
          paddingHorizontal: 16,
          paddingBottom: Math.max(bottom, 32) + 180,
        }}
      >
        <NFTInfo nft={nft} />
      </ScrollView>
    </ScreenBox>
  );
}
