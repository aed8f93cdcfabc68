/*
 * Draws the pressable outer box of a button and hands everything inside it to the memoised
 * `ButtonInner`. `splitProps` first parts the caller's properties between the two. A press then
 * takes two ways: the shared values `state` and `scale` change colours and size without a render,
 * while the React state `isPressed` is set only if an icon is a function, since such an icon must
 * be called again to look different. The press handlers keep their identity between renders and
 * still read the latest properties.
 */
import { Children, type Ref, useEffect, useState } from 'react';
import type { GestureResponderEvent, HostInstance, StyleProp, ViewStyle } from 'react-native';
import { useSharedValue, withSpring } from 'react-native-reanimated';
import { useLatestHandler } from '../base/hooks';
import { StyledPressable, type StyledPressableProps } from '../base/View';
import { animatedCommonConfigs } from '../motion/springs';
import { ButtonInner, type ButtonInnerProps, isLabelText } from './ButtonInner';
import { BUTTON_SIZE, type ButtonSizes, ButtonState, type ButtonVariants } from './buttonLooks';

export { ButtonInteraction, ButtonSizes, ButtonVariants } from './buttonLooks';

const ICON_BUTTON_SIZE = 44;
const PLAIN_HEIGHT = 20;
const PRESSED_SCALE = 0.98;
const LEAST_SCALE = 0.9;

/**
 * Props that go to the button's outer pressable: its layout, touch area and accessibility. All others go to its
 * content.
 */
const CONTAINER_KEYS = [
  'width',
  'maxWidth',
  'maxHeight',
  'flex',
  'alignSelf',
  'm',
  'mt',
  'ml',
  'mr',
  'mb',
  'margin',
  'marginTop',
  'marginLeft',
  'marginRight',
  'marginBottom',
  'hitSlop',
  'accessibilityLabel',
  'accessibilityHint',
  'aria-label',
  'aria-expanded',
] as const satisfies (keyof StyledPressableProps)[];

type ContainerProps = Pick<StyledPressableProps, (typeof CONTAINER_KEYS)[number]>;

type PressHandler = (event: GestureResponderEvent) => void;

export type ButtonProps = Omit<ButtonInnerProps, keyof ContainerProps | 'height'> &
  ContainerProps & {
    ref?: Ref<HostInstance>;
    variant?: ButtonVariants;
    size?: ButtonSizes;
    height?: number;
    disabled?: boolean;
    /** A round button that holds only an icon. `true` makes it 44 points wide. */
    $iconOnly?: true | { size: number };
    /** The scale to which the button shrinks while it is pressed, at least 0.9. `true` is 0.98. */
    bounce?: true | number;
    bounceConfigs?: { mass?: number; damping?: number; stiffness?: number };
    onPress?: PressHandler;
    onLongPress?: PressHandler;
    onPressIn?: PressHandler;
    onPressOut?: PressHandler;
    containerStyle?: StyleProp<ViewStyle>;
    containerProps?: StyledPressableProps;
  };

export function Button({
  ref,
  $iconOnly,
  variant = $iconOnly ? 'secondary' : 'primary',
  size: givenSize = 'regular',
  height,
  disabled = false,
  bounce,
  bounceConfigs,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  containerStyle,
  containerProps,
  ...props
}: ButtonProps) {
  const [ownContainerProps, content] = splitProps(props);
  const isPlain = variant === 'plain-no-padding';
  // A text link takes its icon size and gap from the small layout, whatever size is given. Its
  // height doesn't come from that size but is `PLAIN_HEIGHT`.
  const size = isPlain ? 'small' : givenSize;
  const side = $iconOnly === true ? ICON_BUTTON_SIZE : $iconOnly?.size;

  const restingState = disabled ? ButtonState.Disabled : ButtonState.Default;
  const state = useSharedValue<ButtonState>(restingState);
  const scale = useSharedValue(1);
  // Values in `bounceConfigs` replace those of the common spring one by one; the others stay.
  const bounceTo = (size: number) => {
    scale.value = withSpring(size, { ...animatedCommonConfigs.spring, ...bounceConfigs });
  };
  const [isPressed, setPressed] = useState(false);
  const drawsIconsByState =
    typeof content.prefixIcon === 'function' || typeof content.suffixIcon === 'function';

  // `useSharedValue` takes `restingState` only at the first render. A later change of `disabled`
  // has to be written here, or the colours would stay those of the old state.
  useEffect(() => {
    state.value = restingState;
  }, [restingState, state]);

  // Without `bounce`, the pressed scale is 1, so the spring has nowhere to go.
  const pressIn = useLatestHandler((event: GestureResponderEvent) => {
    state.value = disabled ? ButtonState.Disabled : ButtonState.Pressed;
    bounceTo(toPressedScale(bounce));
    if (drawsIconsByState) setPressed(true);
    onPressIn?.(event);
  });
  // Clears `isPressed` without asking `drawsIconsByState`: an icon may have stopped being a
  // function during the press, and setting false over false changes nothing.
  const pressOut = useLatestHandler((event: GestureResponderEvent) => {
    state.value = restingState;
    bounceTo(1);
    setPressed(false);
    onPressOut?.(event);
  });
  const press = useLatestHandler(onPress);
  // This is a function even when the caller gave no handler, so it is passed on only if there is
  // one. React Native's `Pressable` drops the press after a long hold once it has a long-press
  // handler.
  const longPress = useLatestHandler(onLongPress);

  // The order of the spreads settles conflicts: defaults first, then the caller's container
  // properties, then the side of an icon button, and `containerProps` last. With `$iconOnly: {
  // size: 36 }` and a `width` of 60 in `containerProps`, the box is 60 wide and 36 high. Handlers
  // in `containerProps` replace the button's own, and with them its press feedback.
  return (
    <StyledPressable
      ref={ref}
      role="button"
      aria-busy={content.loading}
      accessibilityLabel={getHiddenLabel(content)}
      disabled={disabled}
      height={isPlain ? PLAIN_HEIGHT : (height ?? BUTTON_SIZE[size])}
      borderRadius={$iconOnly ? 'circle' : 'button-rounded'}
      {...ownContainerProps}
      {...(side && { width: side, height: side })}
      style={containerStyle}
      onPress={press}
      onLongPress={onLongPress && longPress}
      onPressIn={pressIn}
      onPressOut={pressOut}
      {...containerProps}
    >
      <ButtonInner
        {...content}
        variant={variant}
        size={size}
        disabled={disabled}
        isIconOnly={$iconOnly !== undefined}
        isBouncing={bounce !== undefined}
        state={state}
        iconState={isPressed && !disabled ? ButtonState.Pressed : restingState}
        scale={scale}
      />
    </StyledPressable>
  );
}

/** The button's name for screen readers while a loading indicator takes the label's place. */
function getHiddenLabel({ loading, loadingType, children }: ButtonInnerProps) {
  // With a `loadingType` the label stays visible and names the button itself. The output of a
  // function can't be read as text, so it gives no name here.
  if (!loading || loadingType || typeof children === 'function') return undefined;
  return isLabelText(children) ? Children.toArray(children).join('') : undefined;
}

/**
 * `true` gives 0.98 and 0.95 stays 0.95, but 0.5 is raised to 0.9.
 */
function toPressedScale(bounce: true | number | undefined): number {
  if (bounce === undefined) return 1;
  return bounce === true ? PRESSED_SCALE : Math.max(bounce, LEAST_SCALE);
}

/**
 * Each key lands on exactly one side. The two objects are new at every render, which does no harm
 * to the memo of `ButtonInner`: the content is spread into single properties, and those are
 * compared.
 */
function splitProps<Props extends ContainerProps>(props: Props) {
  const isOfContainer = (key: string) => (CONTAINER_KEYS as readonly string[]).includes(key);
  const entries = Object.entries(props);
  return [
    Object.fromEntries(entries.filter(([key]) => isOfContainer(key))) as ContainerProps,
    Object.fromEntries(entries.filter(([key]) => !isOfContainer(key))) as Omit<
      Props,
      keyof ContainerProps
    >,
  ] as const;
}
