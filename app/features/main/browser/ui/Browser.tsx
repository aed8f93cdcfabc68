import { type RouteProp, useFocusEffect, useRoute } from '@react-navigation/native';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import type { HomeParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { View } from 'app/design-system';
import { useCallback, useEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { BrowserServices } from '../state/BrowserServices';
import { browserTracking } from '../state/browserTracking';
import { BrowserSections } from './home/BrowserSections';
import { ExplorerSpotlight } from './spotlight/ExplorerSpotlight';
import { BROWSER_SPOTLIGHT_HEIGHT } from './spotlight/spotlightHeight';
import { ExplorerProvider } from './tabs/ExplorerProvider';

/** The home tab with the browser: its own home, the pages that lie over it, and the address bar. */
export function Browser() {
  const navigation = useCompositedMainNavigation();
  const { url } = useRoute<RouteProp<HomeParams, 'Browser'>>().params ?? {};
  useEffect(() => {
    if (!url) return;
    // The same link may come again, and this screen too, without one.
    navigation.setParams({ url: undefined });
    BrowserServices.googleQuery(null);
    BrowserServices.openInNewTab(url);
  }, [url, navigation]);
  useEffect(() => () => BrowserServices.googleQuery(null), []);
  useFocusEffect(useCallback(() => browserTracking.accessPageBrowser(), []));

  const contentOffsetY = useSharedValue(0);
  const translateY = useSharedValue(0);
  const unfocus = useSharedValue(true);
  const [isCovered, setCovered] = useState(false);
  return (
    <View
      flex={1}
      backgroundColor="background-default"
      style={{ paddingBottom: useBottomTabHeight() + BROWSER_SPOTLIGHT_HEIGHT }}
    >
      <View flex={1} style={{ display: isCovered ? 'none' : 'flex' }}>
        <BrowserSections />
        <ExplorerProvider
          contentOffsetY={contentOffsetY}
          translateY={translateY}
          unfocus={unfocus}
        />
      </View>
      <ExplorerSpotlight unfocus={unfocus} translateY={translateY} onCover={setCovered} />
    </View>
  );
}
