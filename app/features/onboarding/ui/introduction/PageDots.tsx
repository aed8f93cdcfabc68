import { View } from 'app/design-system';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import Animated, {
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';

export const DOT_SIZE = 8;

type PageDotsProps = {
  names: string[];
  progress: SharedValue<number>;
  onPress: (index: number) => void;
};

/** One dot for each page; the light moves along with the pages. */
export function PageDots({ names, progress, onPress }: PageDotsProps) {
  return (
    <View flexDirection="row" justifyContent="center" gap="8">
      {names.map((name, index) => (
        <StyledTouchableOpacity key={name} accessibilityLabel={name} onPress={() => onPress(index)}>
          <Dot index={index} progress={progress} />
        </StyledTouchableOpacity>
      ))}
    </View>
  );
}

function Dot({ index, progress }: { index: number; progress: SharedValue<number> }) {
  const { colors } = useSorrel();
  const range = [colors['icon-default'], colors['icon-disable']];
  const light = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(Math.min(Math.abs(index - progress.value), 1), [0, 1], range),
  }));
  return (
    <Animated.View
      style={[{ width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 }, light]}
    />
  );
}
