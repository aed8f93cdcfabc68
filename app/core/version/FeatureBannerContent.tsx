import type { FeatureBanner } from 'app/core/api/answers/versions';
import { BottomSheet, Text, View } from 'app/design-system';
import { screen } from 'app/platform/screen';
import { Image } from 'expo-image';

const PICTURE_SHARE = 0.287;
const TOP_RADIUS = 12;

/** What is new in a version. */
export function FeatureBannerContent({ banner }: { banner: FeatureBanner }) {
  return (
    <>
      <Image
        source={{ uri: banner.bannerUrl }}
        contentFit="cover"
        style={{
          width: '100%',
          height: PICTURE_SHARE * screen.getSizes().screen.height,
          borderTopLeftRadius: TOP_RADIUS,
          borderTopRightRadius: TOP_RADIUS,
        }}
      />
      <View px="XL">
        <BottomSheet.Title variant="h4" mt="2xl" mb="none">
          {banner.title}
        </BottomSheet.Title>
        <Text textAlign="center" color="text-subdued" mt="S">
          {banner.description}
        </Text>
        <View mt="2xl" gap="2xl">
          {banner.featureHeadlines.map(({ id, title, description, iconUrl }) => (
            <View key={id} flexDirection="row" gap="L">
              <Image
                source={{ uri: iconUrl }}
                contentFit="contain"
                style={{ width: 40, height: 40, borderRadius: 20 }}
              />
              <View flex={1}>
                <Text variant="body-m">{title}</Text>
                <Text variant="body-s" color="text-subdued">
                  {description}
                </Text>
              </View>
            </View>
          ))}
        </View>
      </View>
    </>
  );
}
