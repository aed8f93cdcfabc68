import {
  type DiscoveryWidgetData,
  usePortfolioBannerWidgetDataQuery,
} from 'app/core/api/discoveryApi';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { safeHandleURL } from 'app/core/links/openLinks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import { ReanimatedView, type ReanimatedViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { ScrollView, StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';

const HEIGHT = 64;
/** On both sides of a card. */
const MARGIN = 6;
/** By how much a page is narrower than the screen, so that the next card shows. */
const REST = 28;

const BACKGROUND = require('app/assets/placeholders/banner-background.png');
const LOGO = require('app/assets/placeholders/banner-logo.png');

/** What the server has to announce, one card a page. There is no gap without any. */
export function PortfolioBanner(props: ReanimatedViewProps) {
  const { width } = useWindowDimensions();
  const { data } = usePortfolioBannerWidgetDataQuery();
  if (!data?.items.length) return null;
  const page = width - REST;
  return (
    <ReanimatedView entering={FadeIn.duration(500)} mb="20" {...props}>
      <ScrollView
        horizontal
        pagingEnabled
        snapToInterval={page}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        // The last card, too, must be able to reach the place of the first.
        contentContainerStyle={{ paddingRight: REST }}
      >
        {data.items.map(item => (
          <View key={item.id} width={page} style={{ paddingLeft: REST / 2 + MARGIN }}>
            <BannerItem data={item} width={page - 2 * MARGIN} />
          </View>
        ))}
      </ScrollView>
    </ReanimatedView>
  );
}

function BannerItem({ data, width }: { data: DiscoveryWidgetData; width: number }) {
  const { title, description, launchUrl, logoUrl = '', backgroundUrl = '' } = data;
  const open = () => {
    if (!launchUrl) return;
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Portfolio,
      'portfolio-banner',
    );
    void safeHandleURL(launchUrl);
  };
  return (
    <BouncingPressable
      type="rngh"
      bounce={0.98}
      width={width}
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
      <AdaptiveImage
        source={{ uri: logoUrl }}
        defaultSource={LOGO}
        size={40}
        contentFit="contain"
        style={styles.logo}
      />
      <View flex={1} ml="12">
        <Text variant="body-s-strong" numberOfLines={1}>
          {title}
        </Text>
        <Text variant="body-xs" color="text-subdued" mt="2" numberOfLines={1}>
          {description}
        </Text>
      </View>
    </BouncingPressable>
  );
}

const styles = StyleSheet.create({ logo: { borderRadius: 20 } });
