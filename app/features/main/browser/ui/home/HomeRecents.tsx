/*
 * Shows up to ten recently visited sites as cards in a horizontal strip that snaps from card to
 * card. The history passes through a delay before it reaches the strip, and a change of account
 * starts that delay afresh with a new component. When another site becomes the first one, the
 * strip scrolls back to its start. An empty history shows a hint instead, without the link to the
 * full list.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { device } from 'app/platform/device';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { memo, useEffect, useRef } from 'react';
import { FlatList, StyleSheet, type ViewStyle } from 'react-native';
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
/**
 * Milliseconds without a further change before the strip takes over the new history.
 */
const REST_MS = 700;
const MARGIN = 20;
/**
 * Must equal the right padding (`pr`) of the strip's items, which is written there as a number.
 */
const GAP = 12;
/** The strip would cut off the focus ring of a card without this space. */
const FOCUS_RING = 3;
/**
 * The card's full width, reached on windows of `DESIGN_WIDTH` or wider. Narrower windows shrink it
 * in proportion.
 */
const CARD_WIDTH = 174;
const DESIGN_WIDTH = 375;

/** The last visited sites, as a strip of cards. */
export function HomeRecents() {
  // Without the key, the sites of the previous account would stay visible during the delay below.
  return <SettledRecents key={useOwnerAddress()} />;
}

function SettledRecents() {
  // Delayed, because a page changes its entry several times while it loads.
  const sites = useDebounce(useAccountHistories(MOST), { wait: REST_MS });
  return <Recents sites={sites} />;
}

interface RecentsProps {
  sites: WebMetadata[];
}

/**
 * The parent renders at each change of the history, but the delayed array stays the same object
 * until the changes settle, so `memo` spares the strip those renders.
 */
const Recents = memo(function Recents({ sites }: RecentsProps) {
  const navigation = useCompositedMainNavigation();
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
        <RecentStrip sites={sites} />
      ) : (
        <Text variant="body-s" color="text-subdued" px="20">
          {texts.empty}
        </Text>
      )}
    </View>
  );
});

function RecentStrip({ sites }: RecentsProps) {
  const { width } = useWindowDimensions();
  // The distance from one card to the next. A window of 375 or more gives 174 + 12 = 186; one of
  // 320 gives 148.48 + 12 = 160.48. Item width, layout and snapping all use this number, and they
  // would drift apart if one of them differed. The third card, for example, starts at 20 + 186 * 2
  // = 392.
  const page = Math.min((width * CARD_WIDTH) / DESIGN_WIDTH, CARD_WIDTH) + GAP;
  return (
    <FlatList
      {...useReturningStrip(sites)}
      horizontal
      data={sites}
      keyExtractor={({ id }) => id}
      getItemLayout={(_sites, index) => ({ length: page, offset: MARGIN + page * index, index })}
      initialNumToRender={3}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      pagingEnabled
      snapToInterval={page}
      decelerationRate="fast"
      keyboardShouldPersistTaps="always"
      style={styles.strip}
      contentContainerStyle={styles.cards}
      renderItem={({ item }) => (
        <View width={page} pr="12">
          <RecentCard site={item} />
        </View>
      )}
    />
  );
}

/**
 * The negative margin takes back the vertical padding, so the room for the focus ring doesn't push
 * the neighbours away. On the right, the padding of 20 - 12 = 8 and the last card's own gap of 12
 * add up to the usual margin of 20.
 */
const styles = StyleSheet.create({
  // `scrollPaddingLeft` is where browsers snap a card. React Native has no type for it.
  strip: { scrollPaddingLeft: MARGIN, marginVertical: -FOCUS_RING } as ViewStyle,
  // The last card has a gap on its right, like the others.
  cards: { paddingLeft: MARGIN, paddingRight: MARGIN - GAP, paddingVertical: FOCUS_RING },
});

/** Brings the strip back to its start when another site has come first, unless a finger is on it. */
function useReturningStrip(sites: WebMetadata[]) {
  const ref = useRef<FlatList<WebMetadata>>(null);
  // The first site for which the strip was last at its start. Kept in a ref, like the drag flag,
  // because neither affects what is rendered.
  const shownId = useRef(sites[0]?.id);
  const isDragged = useRef(false);
  useEffect(() => {
    const firstId = sites[0]?.id;
    // During a drag this returns before the new id is recorded. If B replaces A under the finger,
    // `shownId` stays A, so the next change of `sites` after the release still finds a difference
    // and scrolls back. The release alone doesn't scroll.
    if (isDragged.current || firstId === shownId.current) return;
    shownId.current = firstId;
    ref.current?.scrollToOffset({ offset: 0, animated: !device.isAndroid });
  }, [sites]);
  // Spread into the `FlatList`, so the ref and both drag handlers have to reach the same list.
  return {
    ref,
    onScrollBeginDrag: () => {
      isDragged.current = true;
    },
    // Fires when the finger lifts, so a strip that is still gliding no longer counts as dragged.
    onScrollEndDrag: () => {
      isDragged.current = false;
    },
  };
}

interface RecentCardProps {
  site: WebMetadata;
}

/**
 * Memoized by its `site` object: a card whose entry is unchanged is left alone when the list
 * around it renders.
 */
const RecentCard = memo(function RecentCard({ site }: RecentCardProps) {
  const { name, logoUrl, verifiedLevel } = useMetadataWrapper(site);
  const open = useOpenSite();
  return (
    <BouncingPressable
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
