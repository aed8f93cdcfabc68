/*
 * Builds the browser's home as one list: the dApps are its rows, while bookmarks, recent sites and
 * the category title scroll along as its header. The rows come from `useTopDApps`, which is told
 * whether the home is visible. Pulling the list down fetches the dApps into the store again. While
 * a browser tab is active, the list is hidden but stays mounted.
 */
import { useIsFocused } from '@react-navigation/native';
import { fetchDiscoveryListProducts } from 'app/core/app/fetchDiscoveryListProducts';
import { useAppDispatch } from 'app/core/store/hooks';
import { useSorrel } from 'app/design-system';
import { device } from 'app/platform/device';
import { RefreshControl } from 'app/platform/refreshControl';
import { memo, useState } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useActiveTab } from '../tabs/useTab';
import { HomeBookmarks } from './HomeBookmarks';
import { HomeRecents } from './HomeRecents';
import { TopDAppItem, TopDAppsTitle, useTopDApps } from './HomeTopDApps';

/**
 * Added to the top inset, so the content starts 12 points below it.
 */
const SPACE_ABOVE = 12;
const SPACE_BELOW = 32;

/**
 * Created once, outside the component: React skips an element that is identical to the last one,
 * so a new category or the refresh indicator doesn't render these sections again.
 */
const ownSites = (
  <>
    <HomeBookmarks />
    <HomeRecents />
  </>
);

/** The browser's home: the account's bookmarks and recent sites, and the dApps that the discovery service lists. */
export const BrowserSections = memo(function BrowserSections() {
  const dispatch = useAppDispatch();
  const { top } = useSafeAreaInsets();
  const { colors } = useSorrel();
  // No active tab means that the home itself is showing.
  const isInFront = useActiveTab() === null;
  // Both conditions are needed: the browser's screen can be focused while a tab covers the home,
  // and the home can be in front there while another screen has the focus.
  const { dapps, category, setCategory } = useTopDApps(useIsFocused() && isInFront);
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    // Awaited, so the indicator stays until the fetch has ended.
    await dispatch(fetchDiscoveryListProducts());
    setRefreshing(false);
  };
  // Hiding by `display` rather than by unmounting keeps the list's state, such as its chosen
  // category, while a tab is in front.
  return (
    <FlatList
      data={dapps}
      keyExtractor={({ id }) => id}
      renderItem={({ item: { title, url, icon } }) => (
        <TopDAppItem title={title} url={url} icon={icon} />
      )}
      ListHeaderComponent={
        <>
          {ownSites}
          {dapps.length > 0 && <TopDAppsTitle activeIndex={category} onChangeIndex={setCategory} />}
        </>
      }
      ListHeaderComponentStyle={{ gap: 20 }}
      windowSize={3}
      style={{ display: isInFront ? 'flex' : 'none' }}
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={device.isIOS}
      contentContainerStyle={{ paddingTop: top + SPACE_ABOVE, paddingBottom: SPACE_BELOW }}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={refresh}
          progressViewOffset={top}
          tintColor={colors['icon-default']}
        />
      }
    />
  );
});
