import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import type { HomeParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { View } from 'app/design-system';
import { useEffect } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { Browser as browser } from '../state/Browser';
import { ExplorerProvider } from './tabs/ExplorerProvider';
import { OpenPages } from './tabs/OpenPages';
import { useActiveTab } from './tabs/useTab';

/** The home tab with the pages that are open. Links bring them here. */
export function Browser() {
  const navigation = useCompositedMainNavigation();
  const { url } = useRoute<RouteProp<HomeParams, 'Browser'>>().params ?? {};
  useEffect(() => {
    if (!url) return;
    // The same link may come again, and this screen too, without one.
    navigation.setParams({ url: undefined });
    browser.openInNewTab(url);
  }, [url, navigation]);

  const contentOffsetY = useSharedValue(0);
  const translateY = useSharedValue(0);
  const unfocus = useSharedValue(false);
  const isHome = useActiveTab() === null;
  return (
    <View
      flex={1}
      backgroundColor="background-default"
      style={{ paddingBottom: useBottomTabHeight() }}
    >
      <View flex={1}>
        {isHome && <OpenPages />}
        <ExplorerProvider
          contentOffsetY={contentOffsetY}
          translateY={translateY}
          unfocus={unfocus}
        />
      </View>
    </View>
  );
}
