/*
 * Turns a shared progress value into a strip that grows with a spring, appears when loading begins
 * and fades once the full width is reached. A reaction to the progress sets the width and opacity,
 * and the animated style reads both, so progress changes need no React render.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { ReanimatedView } from 'app/design-system';
import { SpringPreset } from 'app/design-system/motion/springs';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';

const HEIGHT = 2.5;

/** A page's loading progress, from 0 to 1, as a strip along its bottom edge. */
export function ProgressBar({ progress }: { progress: SharedValue<number> }) {
  const { colors } = useSorrel();
  const { width: full } = useWindowDimensions();
  const width = useSharedValue(0);
  const opacity = useSharedValue(0);

  // Works in pixels: on a window 390 wide, progress 0.5 aims at 195 and progress 1 at 390. The
  // window's width is a dependency, so a rotation gives a new target.
  useAnimatedReaction(
    () => progress.value * full,
    (target, last) => {
      if (target === last) return;
      // A target of 0 moves the width back without making the strip visible.
      if (target > 0 && target <= full) opacity.value = withSpring(1, SpringPreset.common);
      width.value = withSpring(target, SpringPreset.common, isFinished => {
        'worklet';
        // A newer target interrupts the spring, and `isFinished` is then false. So the strip
        // doesn't fade if another page starts loading before it has reached the end.
        if (isFinished && target === full) opacity.value = withSpring(0, SpringPreset.common);
      });
    },
    [full],
  );
  const size = useAnimatedStyle(() => ({ width: width.value, opacity: opacity.value }));

  return (
    <ReanimatedView
      position="absolute"
      bottom={0}
      left={0}
      height={HEIGHT}
      borderTopRightRadius="8"
      borderBottomRightRadius="8"
      overflow="hidden"
      style={[{ pointerEvents: 'none' }, size]}
    >
      <LinearGradient
        colors={[colors['blue-4'], colors['blue-2']]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </ReanimatedView>
  );
}
