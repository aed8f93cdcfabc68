/*
 * Lays out a version's banner: an image on top, then the title, the description and a row for each
 * headline. Both the large image and the icons go through `Picture`, which gives up its place when
 * there is nothing to show. Sizes are fixed or follow from the height of the screen.
 */
import { BottomSheet, Text, View } from 'app/design-system';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import { useFailure } from 'app/design-system/image/useFailure';
import { screen } from 'app/platform/screen';
import type { FeatureBanner } from 'app/shell/version/versionsApi';
import type { ImageProps } from 'expo-image';

/**
 * Height of the top image as a share of the screen's height: 800 points give 0.287 × 800 = 229.6.
 */
const PICTURE_SHARE = 0.287;
const TOP_RADIUS = 12;
/** The close button is over the image, and needs this space even without an image. */
const LEAST_TOP = 48;

type PictureProps = Pick<ImageProps, 'contentFit' | 'style'> & { url: string };

/** Renders nothing if there is no image or it fails to load, so that the text gets the space. */
function Picture({ url, ...props }: PictureProps) {
  // Must stay above the early return, since React needs the same hooks in each render.
  const [hasFailed, setFailed] = useFailure(false);
  // An empty URL counts as no image. In a headline's row, the text then starts at the left edge;
  // at the top, the minimum height of the surrounding view remains.
  if (!url || hasFailed) return null;
  return <RemoteImage source={url} onError={() => setFailed(true)} {...props} />;
}

/** What is new in a version. */
export function FeatureBannerContent({ banner }: { banner: FeatureBanner }) {
  return (
    <>
      <View style={{ minHeight: LEAST_TOP }}>
        <Picture
          url={banner.bannerUrl}
          contentFit="cover"
          style={{
            width: '100%',
            height: PICTURE_SHARE * screen.getSizes().screen.height,
            borderTopLeftRadius: TOP_RADIUS,
            borderTopRightRadius: TOP_RADIUS,
          }}
        />
      </View>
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
              <Picture
                url={iconUrl}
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
