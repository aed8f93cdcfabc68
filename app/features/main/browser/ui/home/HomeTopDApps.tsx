import { type QuickAccessDApp, selectAllDApps } from 'app/core/app/appSlice';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { memo, useMemo, useState } from 'react';
import { BrowserServices } from '../../state/BrowserServices';
import { browserTracking } from '../../state/browserTracking';
import { Favicon } from '../sites/Favicon';
import { HostName } from '../sites/HostName';
import { HomeSectionTitle } from './HomeSectionTitle';
import { TabBar, type TabBarProps } from './TabBar';

/** The dApps that the discovery service lists, and the chosen category. */
export function useTopDApps(isShown: boolean) {
  const [category, setCategory] = useState(0);
  const all = useAppSelector(({ app }) => selectAllDApps(app.quickAccessDApps));
  const lists = useMemo(() => sortByCategory(all), [all]);
  const dapps = lists[category] ?? [];
  // An empty category hides the whole section, with the tabs that lead to the other categories. So the first category
  // is selected again while the section isn't shown.
  if (!isShown && category > 0 && dapps.length === 0) setCategory(0);
  return { dapps, category, setCategory };
}

function sortByCategory(dapps: QuickAccessDApp[]): QuickAccessDApp[][] {
  // The discovery service lists a page twice if it is both a dApp and a game. The first category, "All", shows it once.
  const isFirst = ({ url }: QuickAccessDApp, index: number) =>
    dapps.findIndex(dapp => dapp.url === url) === index;
  const ofCategory = (category: string) =>
    dapps.filter(({ categories }) => categories.includes(category));
  return [dapps.filter(isFirst), ofCategory('dapp'), ofCategory('game')];
}

export const TopDAppsTitle = (props: TabBarProps) => (
  <View pb="8">
    <HomeSectionTitle>{appLabels.browserHome.topDApps.title}</HomeSectionTitle>
    <View px="20">
      <TabBar {...props} />
    </View>
  </View>
);

export const TopDAppItem = memo(function TopDAppItem({
  title,
  url,
  icon,
}: Pick<QuickAccessDApp, 'title' | 'url' | 'icon'>) {
  return (
    <BouncingPressable
      containerProps={{ mx: '20' }}
      flexDirection="row"
      alignItems="center"
      gap="12"
      py="8"
      onPress={() => {
        BrowserServices.openInNewTab(url);
        browserTracking.clickTopSiteOnBrowser(url);
      }}
    >
      <Favicon uri={icon} size={32} borderRadius="8" />
      <View flex={1}>
        <Text variant="body-m" numberOfLines={1}>
          {title}
        </Text>
        <HostName uri={url} variant="body-xs" />
      </View>
    </BouncingPressable>
  );
});
