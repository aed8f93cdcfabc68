import { type QuickAccessDApp, selectAllDApps } from 'app/core/app/appSlice';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { memo, useMemo, useState } from 'react';
import { Browser } from '../../state/Browser';
import { browserTracking } from '../../state/browserTracking';
import { Favicon } from '../sites/Favicon';
import { HostName } from '../sites/HostName';
import { HomeSectionTitle } from './HomeSectionTitle';
import { TabBar } from './TabBar';

/** What the discovery service lists, by kinds. */
export function HomeTopDApps() {
  const [activeIndex, setActiveIndex] = useState(0);
  const dapps = useAppSelector(({ app }) => selectAllDApps(app.quickAccessDApps));
  const lists = useMemo(() => sortByCategory(dapps), [dapps]);
  const shown = lists[activeIndex] ?? [];
  if (shown.length === 0) return null;
  return (
    <View>
      <HomeSectionTitle>{appLabels.browserHome.topDApps.title}</HomeSectionTitle>
      <View px="20" gap="8">
        <TabBar activeIndex={activeIndex} onChangeIndex={setActiveIndex} />
        <TopDAppList data={shown} />
      </View>
    </View>
  );
}

function sortByCategory(dapps: QuickAccessDApp[]): QuickAccessDApp[][] {
  // A page that is both a dApp and a game.
  const isFirst = ({ url }: QuickAccessDApp, index: number) =>
    dapps.findIndex(dapp => dapp.url === url) === index;
  const ofCategory = (category: string) =>
    dapps.filter(({ categories }) => categories.includes(category));
  return [dapps.filter(isFirst), ofCategory('dapp'), ofCategory('game')];
}

const TopDAppList = memo(function TopDAppList({ data }: { data: QuickAccessDApp[] }) {
  return data.map(({ id, title, url, icon }) => (
    <TopDAppItem key={id} title={title} url={url} icon={icon} />
  ));
});

const TopDAppItem = memo(function TopDAppItem({
  title,
  url,
  icon,
}: Pick<QuickAccessDApp, 'title' | 'url' | 'icon'>) {
  return (
    <BouncingPressable
      flexDirection="row"
      alignItems="center"
      gap="12"
      py="8"
      onPress={() => {
        Browser.openInNewTab(url);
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
