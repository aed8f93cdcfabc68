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

/** Only the type "native" passes the event. */
type PressHandler = (event?: GestureResponderEvent) => void;

type BouncingPressableProps = ReanimatedViewProps & {
  /** "rngh" lets surrounding gestures, such as a carousel's swipe, take over a press. */
  type?: 'native' | 'rngh';
  /** The scale while pressed. `true` is 0.98, and `false` keeps the size. */
  bounce?: boolean | number | { value: number; animationConfigs?: WithSpringConfig };
  /** Props of the pressable, for the type "native" only. All others go to the box inside it. */
  containerProps?: StyledPressableProps;
  disabled?: boolean;
  onPress?: PressHandler;
  onPressIn?: PressHandler;
  onPressOut?: PressHandler;
};

/** A pressable that shrinks while it is pressed. */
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
