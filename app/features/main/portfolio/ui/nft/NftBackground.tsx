/*
 * Draws a decorative layer behind the NFT's page: a green radial glow, the blurred image on top if
 * there is one, and a gradient that darkens both towards the bottom. Sizes scale with the window's
 * width.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { ImageBlur } from 'app/design-system/base/ImageBlur';
import { ReanimatedView } from 'app/design-system/base/View';
import { useSettled } from 'app/design-system/time/waiting';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { Circle, Defs, RadialGradient, Stop, Svg } from 'react-native-svg';

const GLOW = '#CBE5CA';
const OPACITY = 0.3;
const BLUR = 100;
/** As a share of the window's width. */
const SIZE = 778 / 375;
/**
 * Goes from clear to solid over the first 40% of the height, so on a layer 800 high the picture is
 * gone at 320.
 */
const SHADE = ['rgba(14, 19, 28, 0.00)', '#0E131C'] as const;
/** Below this share of the height, only the background colour is visible. */
const SHADE_END = 0.4;

/** The NFT's blurred image as a glow behind the screen. It appears only after everything else has been rendered. */
export const NftBackground = memo(function NftBackground({ source }: { source?: string }) {
  const { width } = useWindowDimensions();
  // A window 375 wide gives 778. The image is centred with left = (375 - 778) / 2 = -201.5, so it
  // overflows equally on both sides. The glow starts at the left edge instead, and its centre at a
  // quarter of 778, or 194.5, lands near the window's middle.
  const size = SIZE * width;
  if (!useSettled()) return null;
  return (
    <ReanimatedView
      aria-hidden
      entering={FadeIn.duration(800)}
      overflow="hidden"
      style={[StyleSheet.absoluteFill, styles.layer]}
    >
      <Svg width={size} height={size} viewBox="0 0 100 100" style={styles.picture}>
        <Defs>
          <RadialGradient id="glow">
            <Stop offset={0} stopColor={GLOW} stopOpacity={OPACITY} />
            <Stop offset={1} stopColor={GLOW} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={25} cy={50} r={50} fill="url(#glow)" />
      </Svg>
      {source !== '' && source !== undefined && (
        <ImageBlur
          source={{ uri: source }}
          size={size}
          blur={BLUR}
          opacity={OPACITY}
          containerStyle={[styles.picture, { left: (width - size) / 2 }]}
        />
      )}
      <LinearGradient colors={SHADE} locations={[0, SHADE_END]} style={StyleSheet.absoluteFill} />
    </ReanimatedView>
  );
});

/**
 * The layer ignores touches, as it is purely decorative.
 */
const styles = StyleSheet.create({
  layer: { pointerEvents: 'none' },
  picture: { position: 'absolute', top: 0 },
});
