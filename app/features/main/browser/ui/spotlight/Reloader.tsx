import { ReanimatedView } from 'app/design-system/base/View';
import { ArrowCounterClockwise } from 'app/design-system/icons/ArrowCounterClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const TURN = { duration: 500 };

export function Reloader({ onPress }: { onPress: () => void }) {
  const turn = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.value}deg` }] }));
  return (
    <BouncingPressable
      bounce={0.88}
      containerProps={{
        accessibilityLabel: appLabels.browserBar.reload,
        height: 44,
        justifyContent: 'center',
        px: '16',
      }}
      onPress={() => {
        onPress();
        turn.value = 0;
        turn.value = withTiming(-360, TURN);
      }}
    >
      <ReanimatedView style={style}>
        <ArrowCounterClockwise size={16} color="icon-subdued" />
      </ReanimatedView>
    </BouncingPressable>
  );
}
