import type { GestureResponderEvent } from 'react-native';
import { Pressable as GesturePressable } from 'react-native-gesture-handler';
import {
  useAnimatedStyle,
  useSharedValue,
  type WithSpringConfig,
  withSpring,
} from 'react-native-reanimated';
import {
  ReanimatedView,
  type ReanimatedViewProps,
  StyledPressable,
  type StyledPressableProps,
} from '../base/View';
import { animatedCommonConfigs } from '../motion/springs';

const DEFAULT_SCALE = 0.98;

/** Only the native host hands its event on. */
type PressHandler = (event?: GestureResponderEvent) => void;

type BouncingPressableProps = ReanimatedViewProps & {
  /** "rngh" lets the gestures around it, such as a carousel's swipe, take a press over. */
  type?: 'native' | 'rngh';
  /** The scale while it is held, or whether it shrinks at all. */
  bounce?: boolean | number | { value: number; animationConfigs?: WithSpringConfig };
  /** Properties of the native host; all others go to the box in it. */
  containerProps?: StyledPressableProps;
  disabled?: boolean;
  onPress?: PressHandler;
  onPressIn?: PressHandler;
  onPressOut?: PressHandler;
};

/** A pressable that shrinks while it is held. */
export function BouncingPressable({
  type = 'native',
  bounce = true,
  containerProps,
  disabled = false,
  onPress,
  onPressIn,
  onPressOut,
  style,
  ...props
}: BouncingPressableProps) {
  const { value, animationConfigs } = readBounce(bounce);
  const scale = useSharedValue(1);
  const shrink = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));

  const pressIn: PressHandler = event => {
    scale.value = withSpring(value, animationConfigs);
    onPressIn?.(event);
  };
  const pressOut: PressHandler = event => {
    scale.value = withSpring(1, animationConfigs);
    onPressOut?.(event);
  };
  const content = <ReanimatedView {...props} style={[style, shrink]} />;

  if (type === 'native') {
    return (
      <StyledPressable
        role="button"
        disabled={disabled}
        onPress={onPress}
        onPressIn={pressIn}
        onPressOut={pressOut}
        {...containerProps}
      >
        {content}
      </StyledPressable>
    );
  }
  return (
    <GesturePressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={() => onPress?.()}
      onPressIn={() => pressIn()}
      onPressOut={() => pressOut()}
    >
      {content}
    </GesturePressable>
  );
}

function readBounce(bounce: BouncingPressableProps['bounce']) {
  const { spring } = animatedCommonConfigs;
  if (typeof bounce === 'object') return { animationConfigs: spring, ...bounce };
  const value = typeof bounce === 'number' ? bounce : bounce ? DEFAULT_SCALE : 1;
  return { value, animationConfigs: spring };
}
