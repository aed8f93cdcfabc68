import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, ScrollView, Text } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveHeader } from 'app/design-system/header/AdaptiveHeader';
import { getFadedOpacity } from 'app/design-system/header/scrollFade';
import appLabels from 'app/design-system/labels/appLabels';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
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
  const headerHeight = top + NAV_HEIGHT;
  const titleStyle = useAnimatedStyle(() => ({
    opacity: getFadedOpacity(contentOffset.value, 0, NAV_HEIGHT),
  }));
  return (
    <ScreenBox px="0" edges={[]} backwardLayers={<NftBackground source={nft.metadata?.image} />}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          contentOffset.value = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={{
          paddingTop: headerHeight + 16,
          paddingHorizontal: 16,
          paddingBottom: Math.max(bottom, 32) + 180,
        }}
      >
        <NFTInfo nft={nft} />
      </ScrollView>
      <NftActions nft={nft} contentOffset={contentOffset} />
      <AdaptiveHeader contentOffset={contentOffset} containerHeight={headerHeight} px="16">
        <ReanimatedView px="48" style={titleStyle}>
          <Text aria-hidden variant="body-m-strong" textAlign="center" numberOfLines={1}>
            {nft.metadata?.name ?? 'Unknown'}
          </Text>
        </ReanimatedView>
      </AdaptiveHeader>
    </ScreenBox>
  );
}
