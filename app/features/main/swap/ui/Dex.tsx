/*
 * Lays out the swap screen as layers in one box: the form at the bottom, then the button for the
 * next step, the header and the progress banner. Two shared values link the layers: the form and
 * the header both get contentOffset, while the banner writes the room it takes to bannerRoom,
 * which pads the form from above. The form and the updaters of balances and quotes are mounted
 * only once the route's parameters have filled the form. The typed amount lives in the store, so
 * it is cleared both on arrival and on leaving.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ScreenBox, Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveHeader, useAdaptiveHeaderHeight } from 'app/design-system/header/AdaptiveHeader';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { device } from 'app/platform/device';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { useLayoutEffect } from 'react';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dexActions } from '../state/dexSlice';
import { DexHandler } from './DexHandler';
import { DexNetworkSelector } from './DexNetworkSelector';
import { DexNotify } from './DexNotify';
import {
  DexBalanceUpdater,
  DexNetworkFeeUpdater,
  DexQuotesUpdater,
  useDexLocation,
} from './DexUpdaters';
import { DexContent } from './form/DexContent';
import { useDexParams } from './useDexParams';

export function Dex() {
  const dispatch = useAppDispatch();
  const headerHeight = useAdaptiveHeaderHeight();
  // Matters only off Android: an inset of 47 gives the header min(8, 47) = 8 extra, no inset gives
  // 0. The banner keeps a distance of at least 10 even then, as max(0, 10) = 10.
  const { top } = useSafeAreaInsets();
  // The space that the header leaves free below its row.
  const extraHeight = device.isAndroid ? 20 : Math.min(8, top);
  const contentOffset = useSharedValue(0);
  const bannerRoom = useSharedValue(0);
  // Reads the shared value in an animated style, so the form slides down with the banner without a
  // React render for each frame.
  const belowBanner = useAnimatedStyle(() => ({ paddingTop: bannerRoom.value }));
  // A layout effect, because it runs before the screen is painted. With a plain effect the amount
  // of the last visit could appear for a moment.
  useLayoutEffect(() => {
    const clean = () => void dispatch(dexActions.softClean());
    // A link may have opened this screen above another swap screen, whose amount was typed for other tokens.
    clean();
    return clean;
  }, [dispatch]);
  const isFilled = useDexParams(useRoute<RouteProp<MainParams, 'Dex'>>().params);
  useDexLocation();
  return (
    <ScreenBox px="0" edges={device.isAndroid ? ['top'] : []}>
      <ReanimatedView flex={1} style={belowBanner}>
        {isFilled && <DexContent contentOffset={contentOffset} />}
      </ReanimatedView>
      {!useIsViewOnly() && <DexHandler />}
      <AdaptiveHeader
        contentOffset={contentOffset}
        containerHeight={headerHeight + extraHeight}
        renderHeader={renderHeader}
      />
      <DexNotify top={headerHeight + Math.max(extraHeight, 10)} room={bannerRoom} />
      {/* Until the form is filled in, it holds the tokens of the last visit. Their balances and quotes aren't needed. */}
      {isFilled && <DexBalanceUpdater />}
      {isFilled && <DexQuotesUpdater />}
      <DexNetworkFeeUpdater />
    </ScreenBox>
  );
}

/**
 * Defined outside the screen, so the header gets the same function on each render. It returns a
 * component, because Header calls a hook.
 */
const renderHeader = () => <Header />;

function Header() {
  const navigation = useCompositedMainNavigation();
  // A screen opened by a link may have nothing below it. The button then leads to the portfolio.
  const goBack = () => {
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.navigate('Home', { screen: 'Portfolio' });
  };
  return (
    <View flexDirection="row" alignItems="center" px="20" gap="12">
      <StyledTouchableOpacity accessibilityLabel={commonLabel.back} onPress={goBack}>
        <CaretLeft size={20} />
      </StyledTouchableOpacity>
      <Text variant="h6-strong" role="heading" flex={1}>
        {appLabels.dex.title}
      </Text>
      <DexNetworkSelector />
    </View>
  );
}
