/*
 * Lays out the browser screen and turns the route's `url` parameter into a new tab.
 * `ExplorerProvider` and `ExplorerSpotlight` share `translateY`, so both follow the same movement,
 * while `contentOffsetY` goes to the provider alone. The spotlight reports through `onCover` when
 * the content behind it is to be hidden.
 */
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
import { HideableView } from './page/HideableView';
import { ExplorerSpotlight } from './spotlight/ExplorerSpotlight';
import { BROWSER_SPOTLIGHT_HEIGHT } from './spotlight/spotlightHeight';
import { ExplorerProvider } from './tabs/ExplorerProvider';

/** The Browser tab of the home screen: the browser's home, the open pages on top of it, and the address bar. */
export function Browser() {
  const navigation = useCompositedMainNavigation();
  const { url } = useRoute<RouteProp<HomeParams, 'Browser'>>().params ?? {};
  useEffect(() => {
    // Clearing the parameter below runs this effect once more, and that second run ends here.
    if (!url) return;
    // Clear the parameter: the same link may come again, and returning to this screen mustn't open it again.
    navigation.setParams({ url: undefined });
    BrowserServices.googleQuery(null);
    BrowserServices.openInNewTab(url);
  }, [url, navigation]);
  // With no dependencies, the cleanup runs on unmount alone, not whenever the screen loses focus.
  useEffect(() => () => BrowserServices.googleQuery(null), []);
  // `useCallback` keeps the callback the same between renders. With a new one each time, every
  // render of the focused screen would count as another visit.
  useFocusEffect(useCallback(() => browserTracking.accessPageBrowser(), []));

  const contentOffsetY = useSharedValue(0);
  const translateY = useSharedValue(0);
  const [isCovered, setCovered] = useState(false);
  return (
    <View
      flex={1}
      backgroundColor="background-default"
      style={{ paddingBottom: useBottomTabHeight() + BROWSER_SPOTLIGHT_HEIGHT }}
    >
      <HideableView isHidden={isCovered} flex={1}>
        <BrowserSections />
        <ExplorerProvider contentOffsetY={contentOffsetY} translateY={translateY} />
      </HideableView>
      <ExplorerSpotlight translateY={translateY} onCover={setCovered} />
    </View>
  );
}
