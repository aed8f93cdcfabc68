/*
 * Draws a blurred glow behind the home tab, derived from the owner's address. The outer component
 * waits for an address; the inner one animates a shared value, so that fading needs no re-render.
 * On mount the glow fades in, and a change of address makes it dim and return.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { View } from 'app/design-system';
import { MarbleGlow } from 'app/design-system/avatar/MarbleGlow';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const FADE = { duration: 800 };
/**
 * Shorter than the fade of 800 ms, so the way back starts before the glow has vanished.
 */
const DIP_MS = 300;

export function PortfolioBackground() {
  const address = useOwnerAddress();
  return address === '' ? null : <MarbleBackground address={address} />;
}

interface MarbleBackgroundProps {
  address: string;
  size?: number;
  x?: number;
  y?: number;
  opacity?: number;
  blur?: number;
}

/** A faint glow in the colours of an address. It briefly fades out when the address changes. */
function MarbleBackground({ address, opacity = 0.3, blur = 160, ...place }: MarbleBackgroundProps) {
  const { width } = useWindowDimensions();
  // On a screen 400 wide, the glow has size 600 and starts about 267 left of the layer and 400
  // above it.
  const { size = 1.5 * width, x = -width / 1.5, y = -width } = place;
  // The address handled last. It starts as the current one, so the first run of the effect is a
  // plain fade-in. It must be compared before it is overwritten.
  const shown = useRef(address);
  const visibility = useSharedValue(0);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    requestInteractions(() => {
      const isOther = shown.current !== address;
      shown.current = address;
      visibility.value = withTiming(isOther ? 0 : 1, FADE);
      if (isOther) {
        timer = setTimeout(() => {
          visibility.value = withTiming(1, FADE);
        }, DIP_MS);
      }
    }, 0);
    // Drops a pending return to full visibility when the address changes again or the glow
    // unmounts.
    return () => clearTimeout(timer);
  }, [address, visibility]);
  // Multiplies with the inner view's own opacity: fully visible still means 0.3 by default.
  const fade = useAnimatedStyle(() => ({ opacity: visibility.value }));
  return (
    <Animated.View aria-hidden style={[StyleSheet.absoluteFill, styles.layer, fade]}>
      <View position="absolute" left={x} top={y} opacity={opacity}>
        <MarbleGlow name={address} size={size} blur={blur} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ layer: { overflow: 'hidden', pointerEvents: 'none' } });
