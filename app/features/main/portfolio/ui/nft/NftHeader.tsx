/*
 * Keeps the back button in place over the page, while a shade and the NFT's name fade in behind
 * and beside it. Both share one animated opacity, driven by the scroll offset that the page
 * writes.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { ScreenHeader } from 'app/design-system/header/ScreenHeader';
import { getFadedOpacity, type ScrollOffset } from 'app/design-system/header/scrollFade';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Below the safe area. */
export const NAV_HEIGHT = 56;
/**
 * Extends the shade below the navigation bar for the fade. With a top inset of 47, the shade is 47
 * + 56 + 32 = 135 high.
 */
const SOFT_EDGE = 32;
const SHADE = ['#0E131C', '#0E131C', '#0E131C00'] as const;
/**
 * Solid down to 55%, about 74 of those 135, and then fading to clear at the lower edge.
 */
const SHADE_STOPS = [0, 0.55, 1] as const;

interface NftHeaderProps {
  name: string;
  contentOffset: ScrollOffset;
}

/**
 * The back button, and the NFT's name once the page is scrolled. The header's lower edge fades out, so it doesn't cut
 * the image.
 */
export function NftHeader({ name, contentOffset }: NftHeaderProps) {
  const { top } = useSafeAreaInsets();
  const navigation = useCompositedMainNavigation();
  // Follows the offset from 0 to `NAV_HEIGHT`, the first 56 of scrolling, and updates without
  // rendering the header again.
  const fadeIn = useAnimatedStyle(() => ({
    opacity: getFadedOpacity(contentOffset.value, 0, NAV_HEIGHT),
  }));
  return (
    <View
      position="absolute"
      top={0}
      right={0}
      left={0}
      zIndex={1}
      px="16"
      style={[styles.header, { paddingTop: top + 10 }]}
    >
      <ReanimatedView
        position="absolute"
        top={0}
        right={0}
        left={0}
        height={top + NAV_HEIGHT + SOFT_EDGE}
        style={[styles.shade, fadeIn]}
      >
        <LinearGradient colors={SHADE} locations={SHADE_STOPS} style={StyleSheet.absoluteFill} />
      </ReanimatedView>
      <ScreenHeader onPressPrefixButton={() => navigation.goBack()}>
        <ReanimatedView aria-hidden width="100%" px="48" style={fadeIn}>
          <Text variant="body-m-strong" textAlign="center" numberOfLines={1}>
            {name}
          </Text>
        </ReanimatedView>
      </ScreenHeader>
    </View>
  );
}

const styles = StyleSheet.create({
  /** Touches beside the back button reach the page. */
  header: { pointerEvents: 'box-none' },
  shade: { pointerEvents: 'none' },
});
