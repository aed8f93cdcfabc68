import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, ScrollView } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { useEffect } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNft } from '../collection/useNfts';
import { NFTInfo } from './NFTInfo';
import { NftActions } from './NftActions';
import { NftBackground } from './NftBackground';

const NAV_HEIGHT = 56;

/** One piece of a collection. It closes when the account has it no more. */
export function NFTDetails() {
  const { sigId } = useRoute<RouteProp<MainParams, 'NFTDetails'>>().params;
  const navigation = useCompositedMainNavigation();
  const nft = useNft(sigId);
  const isLost = useIsFocused() && !nft;
  useEffect(() => {
    if (!isLost) return;
    Toast.arise({ content: appLabels.nftDetails.invalid, intent: 'danger' });
    navigation.goBack();
  }, [isLost, navigation]);
  return nft ? <Content nft={nft} /> : null;
}

function Content({ nft }: { nft: NftItem }) {
  const { top, bottom } = useSafeAreaInsets();
  const contentOffset = useSharedValue(0);
  return (
    <ScreenBox px="0" edges={[]} backwardLayers={<NftBackground source={nft.metadata?.image} />}>
      <HeaderBar
        title={nft.metadata?.name ?? 'Unknown'}
        isVisibleOnTop={false}
        translateValue={contentOffset}
        position="absolute"
        top={0}
        left={0}
        right={0}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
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
      <NftActions nft={nft} contentOffset={contentOffset} />
    </ScreenBox>
  );
}
