import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** Turns the reload icon once, in the direction of its arrow. */
export function useSpin(duration: number) {
  const angle = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }));
  const turn = () => {
    angle.value = 0;
    angle.value = withTiming(-360, { duration });
  };
  return { style, turn };
}
