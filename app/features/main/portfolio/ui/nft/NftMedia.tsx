/*
 * Shows an NFT's media in a rounded square, preferring the video and passing the image along as
 * its poster. Without a video, `Picture` shows the image, or an icon if there is none or it fails
 * to load.
 */
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { NoImage } from 'app/design-system/icons/NoImage';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { LoopingVideo } from 'app/design-system/image/LoopingVideo';
import { useFailure } from 'app/design-system/image/useFailure';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';

/** The NFT's video, or else its image. */
export function NftMedia({ metadata }: Pick<NftItem, 'metadata'>) {
  // Missing metadata and missing fields both end up as empty strings, which count as no media.
  const { image = '', video = '' } = metadata ?? {};
  return (
    <View
      width="100%"
      borderRadius="16"
      overflow="hidden"
      backgroundColor="surface-neutral-opacity"
      style={styles.square}
    >
      <ReanimatedView entering={FadeIn.duration(500)} flex={1}>
        {video ? (
          <LoopingVideo uri={video} poster={image} />
        ) : (
          <Picture key={image} image={image} />
        )}
      </ReanimatedView>
    </View>
  );
}

/**
 * An empty URL starts out as failed, so it is never requested. The caller's `key` remounts this
 * for each new image, so one image's failure doesn't carry over to the next.
 */
function Picture({ image }: { image: string }) {
  const [hasFailed, setFailed] = useFailure(image === '');
  if (!hasFailed) {
    return (
      <AdaptiveImage
        source={{ uri: image }}
        defaultSource={null}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
        onError={() => setFailed(true)}
      />
    );
  }
  return (
    <ReanimatedView entering={FadeIn.duration(200)} flex={1}>
      <View flex={1} alignItems="center" justifyContent="center">
        <NoImage size={96} color="icon-subdued" />
      </View>
    </ReanimatedView>
  );
}

/**
 * Reserves the full square before anything has loaded, so the page below doesn't jump.
 */
const styles = StyleSheet.create({ square: { aspectRatio: 1 } });
