import { screen } from 'app/platform/screen';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '../base/Text';
import { StyledPressable } from '../base/View';
import { useSorrel } from '../theme/useSorrel';
import { Haptick } from '../touchable/Haptick';

/** In reading order, three to a row. */
export const KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '.', '0', '←'] as const;

/** Whether the keypad, and the content above it, have to save height. */
export const isShortScreen = (): boolean => screen.getSizes().screen.height < 700;

const TRANSITION = { duration: 200 };

type KeyButtonProps = {
  /** Empty for a key that only fills its space. */
  label: string;
  disabled: boolean;
  onPress: (label: string) => void;
  onLongPress?: () => void;
};

export const KeyButton = memo(function KeyButton({
  label,
  disabled,
  onPress,
  onLongPress,
}: KeyButtonProps) {
  const { colors } = useSorrel();
  const isPressed = useSharedValue(false);
  const pressedColor = colors['surface-secondary-pressing'];
  const surface = useDerivedValue(() =>
    withTiming(isPressed.value ? pressedColor : 'transparent', TRANSITION),
  );
  const feedback = useAnimatedStyle(() => ({ backgroundColor: surface.value }));
  const pressIn = () => {
    isPressed.value = true;
    Haptick.tremble();
  };
  return (
    <StyledPressable
      role="button"
      // Otherwise, a quick 5 after a 2 might be ignored as a double tap.
      group="keypad"
      aria-label={label === '←' ? 'Delete' : undefined}
      aria-hidden={label === ''}
      testID={`decimal-pad-${label}`}
      flexGrow={1}
      flexBasis="30%"
      borderRadius="8"
      disabled={disabled}
      onPressIn={pressIn}
      onPressOut={() => {
        isPressed.value = false;
      }}
      onPress={() => onPress(label)}
      onLongPress={onLongPress}
    >
      <Animated.View style={[styles.key, { paddingVertical: isShortScreen() ? 4 : 15 }, feedback]}>
        <Text variant="h4" textAlign="center" color={disabled ? 'text-disable' : 'text-default'}>
          {label}
        </Text>
      </Animated.View>
    </StyledPressable>
  );
});

const styles = StyleSheet.create({
  // The least height that a finger needs, also on a short screen.
  key: { minHeight: 44, justifyContent: 'center', borderRadius: 8, paddingHorizontal: 12 },
});
