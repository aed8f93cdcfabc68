import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { device } from 'app/platform/device';
import { memo, useEffect, useRef } from 'react';
import { FlatList } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { browserTracking } from '../../state/browserTracking';
import { Favicon } from '../sites/Favicon';
import { HostName } from '../sites/HostName';
import { useOpenSite } from '../sites/useOpenSite';
import { useAccountHistories, useMetadataWrapper } from '../sites/useSites';
import { VerifiedLevelIcon } from '../sites/VerifiedLevelIcon';
import { HomeSectionTitle } from './HomeSectionTitle';

const texts = appLabels.browserHome.recents;

const MOST = 10;
const REST_MS = 700;
const GAP = 12;
const CARD_WIDTH = 174;
const DESIGN_WIDTH = 375;

interface HomeRecentsProps {
  /** For screens outside the Browser tab: what is pressed opens there. */
  navigateBeforePress?: boolean;
}

/** The last visited sites, as a strip of cards. */
export function HomeRecents({ navigateBeforePress = false }: HomeRecentsProps) {
  const navigation = useCompositedMainNavigation();
  const { width } = useWindowDimensions();
  const card = Math.min((width * CARD_WIDTH) / DESIGN_WIDTH, CARD_WIDTH);
  // A page changes its entry several times while it loads.
  const sites = useDebounce(useAccountHistories(MOST), { wait: REST_MS });
  const strip = useReturningStrip(sites[0]?.id);
  const viewAll = () => {
    browserTracking.clickViewAllRecentOnBrowser();
    navigation.navigate('BrowserRecents');
  };
  return (
    <View>
      <HomeSectionTitle onViewAllPress={sites.length > 0 ? viewAll : undefined}>
        {texts.title}
      </HomeSectionTitle>
      {sites.length > 0 ? (
        <FlatList
          {...strip}
          horizontal
          data={sites}
          keyExtractor={({ id }) => id}
          showsHorizontalScrollIndicator={false}
          snapToInterval={card + GAP}
          decelerationRate="fast"
          keyboardShouldPersistTaps="always"
          contentContainerStyle={{ gap: GAP, paddingHorizontal: 20 }}
          renderItem={({ item }) => (
            <RecentCard site={item} width={card} navigateBeforePress={navigateBeforePress} />
          )}
        />
      ) : (
        <Text variant="body-s" color="text-subdued" px="20">
          {texts.empty}
        </Text>
      )}
    </View>
  );
}

/** Brings the strip back to its start when another site has come first, unless a finger is on it. */
function useReturningStrip(firstId?: string) {
  const ref = useRef<FlatList<WebMetadata>>(null);
  const shownId = useRef(firstId);
  const isDragged = useRef(false);
  useEffect(() => {
    if (!firstId || isDragged.current || firstId === shownId.current) return;
    shownId.current = firstId;
    ref.current?.scrollToOffset({ offset: 0, animated: !device.isAndroid });
  }, [firstId]);
  return {
    ref,
    onScrollBeginDrag: () => {
      isDragged.current = true;
    },
    onScrollEndDrag: () => {
      isDragged.current = false;
    },
  };
}

interface RecentCardProps extends Required<HomeRecentsProps> {
  site: WebMetadata;
  width: number;
}

const RecentCard = memo(function RecentCard({ site, width, navigateBeforePress }: RecentCardProps) {
  const { name, logoUrl, verifiedLevel } = useMetadataWrapper(site);
  const open = useOpenSite(navigateBeforePress ? 'elsewhere' : 'browser');
  return (
    <BouncingPressable
      containerProps={{ width }}
      flexDirection="row"
      alignItems="center"
      gap="8"
      p="12"
      borderRadius="16"
      backgroundColor="surface-secondary-default"
      onPress={() => {
        browserTracking.clickRecentSiteOnBrowser(site.url);
        open(site);
      }}
    >
      <Favicon
        uri={logoUrl}
        size={32}
        borderRadius="8"
        backgroundColor="surface-secondary-default"
      />
      <View flex={1}>
        <View flexDirection="row" alignItems="center" gap="4">
          <Text variant="body-s-strong" numberOfLines={1} flexShrink={1}>
            {name}
          </Text>
          <VerifiedLevelIcon verifiedLevel={verifiedLevel} size={12} />
        </View>
        <HostName uri={site.url} fallback={FallbackString} variant="body-xs" />
      </View>
    </BouncingPressable>
  );
});
