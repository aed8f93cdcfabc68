import {
  type DiscoveryWidgetData,
  usePortfolioBannerWidgetDataQuery,
} from 'app/core/api/discoveryApi';
import { useRetry } from 'app/core/api/useRetry';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { safeHandleURL } from 'app/core/links/openLinks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import { ReanimatedView, type ReanimatedViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { FadeIn, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useGradually } from './useGradually';

const HEIGHT = 64;
const SPACE_BELOW = 20;
/** Space for the focus ring around a card. Without it, the scroll view would cut the ring off. */
const RING = 4;
/** By how much a page is narrower than the screen, so that the next card shows. */
const REST = 28;

const BACKGROUND = require('app/assets/placeholders/banner-background.png');
const LOGO = require('app/assets/placeholders/banner-logo.png');

/** The server's announcements, one card per page. Without any, the banner takes no space. */
export function PortfolioBanner(props: ReanimatedViewProps) {
  const { width } = useWindowDimensions();
  const query = usePortfolioBannerWidgetDataQuery(undefined, { refetchOnReconnect: true });
  useRetry(query);
  const { data } = query;
  const isThere = Boolean(data?.items.length);
  const unfold = useUnfolding(isThere);
  const count = useGradually(data?.items.length ?? 0, 1);
  if (!data || !isThere) return null;
  const page = width - REST;
  return (
    <ReanimatedView
      entering={FadeIn.duration(500)}
      overflow="hidden"
      {...props}
      style={[props.style, unfold]}
    >
      <ScrollView
        horizontal
        pagingEnabled
        snapToInterval={page}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        style={styles.cards}
        contentContainerStyle={{ paddingHorizontal: REST / 2, paddingTop: RING }}
      >
        {data.items.slice(0, count).map(item => (
          <View key={item.id} width={page} px="6">
            <BannerItem data={item} />
          </View>
        ))}
      </ScrollView>
    </ReanimatedView>
  );
}

/** A late banner pushes the list down slowly, because the user may be about to tap a row. */
function useUnfolding(isThere: boolean) {
  const share = useSharedValue(isThere ? 1 : 0);
  useEffect(() => {
    share.value = withTiming(isThere ? 1 : 0);
  }, [share, isThere]);
  return useAnimatedStyle(() => ({
    height: share.value * (RING + HEIGHT + SPACE_BELOW),
    marginTop: share.value * -RING,
  }));
}

function BannerItem({ data }: { data: DiscoveryWidgetData }) {
  const { title, description, launchUrl, logoUrl = '', backgroundUrl = '' } = data;
  const open = () => {
    if (!launchUrl) return;
    trackClick(TrackingCategory.Portfolio, 'portfolio-banner');
    void safeHandleURL(launchUrl);
  };
  return (
    <BouncingPressable
      type="rngh"
      bounce={0.98}
      height={HEIGHT}
      px="12"
      flexDirection="row"
      alignItems="center"
      borderRadius="12"
      overflow="hidden"
      onPress={open}
    >
      <AdaptiveImage
        source={{ uri: backgroundUrl }}
        defaultSource={BACKGROUND}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <View flexShrink={1} alignSelf="stretch" flexDirection="row" alignItems="center">
        <LinearGradient {...SHADE} style={styles.shade} />
        <AdaptiveImage
          source={{ uri: logoUrl }}
          defaultSource={LOGO}
          size={40}
          contentFit="contain"
          style={styles.logo}
        />
        <View flexShrink={1} ml="12">
          <Text variant="body-s-strong" numberOfLines={1}>
            {title}
          </Text>
          <Text variant="body-xs" color="text-subdued" mt="2" numberOfLines={1}>
            {description}
          </Text>
        </View>
      </View>
    </BouncingPressable>
  );
}

/** Keeps the texts readable on a white image, too, and fades out behind their end. */
const SHADE = {
  colors: ['rgba(0, 0, 0, 0.75)', 'rgba(0, 0, 0, 0.75)', 'rgba(0, 0, 0, 0)'],
  locations: [0, 0.69, 1],
  start: { x: 0, y: 0 },
  end: { x: 1, y: 0 },
} as const;

const styles = StyleSheet.create({
  shade: { position: 'absolute', top: 0, bottom: 0, left: -12, right: '-45%' },
  logo: { borderRadius: 20 },
  // The positions where browsers snap to a page. The visible edge of the next card doesn't count as in view, so the
  // card scrolls in when it is focused. React Native has no type for this style.
  cards: { scrollPaddingLeft: REST / 2, scrollPaddingRight: REST / 2 } as ViewStyle,
});
