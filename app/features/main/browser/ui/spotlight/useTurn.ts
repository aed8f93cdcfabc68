import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** Turns the sign for reloading once, the way its arrow points. */
export function useTurn(duration: number) {
  const angle = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }));
  const turn = () => {
    angle.value = 0;
    angle.value = withTiming(-360, { duration });
  };
  return { style, turn };
}
