/*
 * Draws a header that stays above the scrolling page and changes with the scroll offset. The
 * offset comes in as a shared value, and `placeHeader` turns it, together with the top inset and
 * the window width, into positions and scales for the banner and the logo. The animated styles
 * read the value directly, so scrolling moves the header without rendering the component again.
 * Only the back button takes touches; the banner and the logo let them through.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { type ScrollOffset, useBackdropStyle } from 'app/design-system/header/scrollFade';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { Collection } from 'app/holdings/collections/Collection';
import { NftBadge } from 'app/holdings/ui/NftBadge';
import { NftReelItem } from 'app/holdings/ui/NftReelItem';
import { device } from 'app/platform/device';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BANNER_HEIGHT, COLLECTION_IMG_SIZE, placeHeader } from './collectionHeaderSizes';

const HEADER_HEIGHT = 76;
/**
 * The space between the logo's outer edge and its picture, on each side.
 */
const FRAME = 6;
/**
 * Both the blur radius and the distance by which a blurred picture extends beyond the banner, so
 * that the two change together.
 */
const BLUR = 24;
/**
 * The frame is taken off on both sides: 2 * 6 = 12 less than the outer size.
 */
const LOGO_SIZE = COLLECTION_IMG_SIZE - 2 * FRAME;

interface CollectionHeaderProps {
  collection: Collection;
  /**
   * Owned by the page and written by the grid's scroll handler. The header only reads it.
   */
  contentOffset: ScrollOffset;
}

/** The collection's banner and logo. Scrolled away, they fold into a small header. */
export function CollectionHeader({
  collection: { bannerUrl, logoUrl },
  contentOffset,
}: CollectionHeaderProps) {
  // The header's height is this inset plus `BANNER_HEIGHT`. The page adds the same sum to the top
  // padding of its grid, so a change here must be made there too.
  const { top } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const navigation = useCompositedMainNavigation();
  // The shift comes before the scale, so it stays in screen units. The other way round, a shift of
  // 10 at a scale of 0.5 would move the banner by only 5.
  const bannerStyle = useAnimatedStyle(() => {
    const { bannerY, bannerScale } = placeHeader(contentOffset.value, top, width);
    return { transform: [{ translateY: bannerY }, { scale: bannerScale }] };
  });
  const logoStyle = useAnimatedStyle(() => {
    const { logoX, logoY, logoScale } = placeHeader(contentOffset.value, top, width);
    return { transform: [{ translateX: logoX }, { translateY: logoY }, { scale: logoScale }] };
  });
  // Used only for the blur on iOS, but requested on every platform, because a hook must not be
  // called conditionally.
  const blurStyle = useBackdropStyle(contentOffset);
  return (
    <View
      position="absolute"
      top={0}
      left={0}
      right={0}
      zIndex={1}
      height={top + BANNER_HEIGHT}
      style={[styles.header, { paddingTop: top }]}
    >
      <ReanimatedView
        aria-hidden
        backgroundColor="background-default"
        style={[StyleSheet.absoluteFill, styles.banner, bannerStyle]}
      >
        <NftReelItem
          bannerUrl={bannerUrl}
          priority="low"
          contentFit="cover"
          // Without a banner, the logo takes its place. It is blurred, because it is also shown below.
          blurRadius={bannerUrl === logoUrl ? BLUR : 0}
          style={[styles.bannerPicture, bannerUrl === logoUrl && styles.blurred]}
        />
        {device.isIOS && <SafeBlurView blurAmount={2} containerProps={{ style: blurStyle }} />}
      </ReanimatedView>
      <View height={HEADER_HEIGHT} px="16" justifyContent="center" alignItems="flex-start">
        <StyledTouchableOpacity
          accessibilityLabel={commonLabel.back}
          onPress={() => navigation.goBack()}
        >
          <CaretLeft size={24} />
        </StyledTouchableOpacity>
      </View>
      <ReanimatedView
        aria-hidden
        position="absolute"
        top={0}
        left={0}
        width={COLLECTION_IMG_SIZE}
        height={COLLECTION_IMG_SIZE}
        alignItems="center"
        justifyContent="center"
        borderRadius="16"
        borderWidth={1}
        borderColor="border-secondary-default"
        backgroundColor="surface-neutral"
        overflow="hidden"
        style={[styles.logo, logoStyle]}
      >
        <NftBadge source={logoUrl} size={LOGO_SIZE} />
      </ReanimatedView>
    </View>
  );
}

/**
 * `blurred` follows `bannerPicture` in the style array, so its edges of -24 replace the zeros of
 * `absoluteFill`. The picture's opacity of 0.4 lets the banner's background colour show through.
 */
const styles = StyleSheet.create({
  /** Touches beside the back button reach the page. */
  header: { pointerEvents: 'box-none' },
  banner: { overflow: 'hidden', pointerEvents: 'none' },
  bannerPicture: { ...StyleSheet.absoluteFill, opacity: 0.4 },
  /** Extends beyond the header, because a blurred image is transparent at its edges. */
  blurred: { top: -BLUR, right: -BLUR, bottom: -BLUR, left: -BLUR },
  logo: { pointerEvents: 'none' },
});
