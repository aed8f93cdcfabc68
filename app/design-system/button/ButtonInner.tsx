/*
 * Lays out the inside of a button in a fixed order: secondary surface, prefix icon, loading
 * indicator, label, suffix icon. The variant's colours, with the caller's changes merged in, go
 * two ways. `useButtonStyles` follows the shared `state` and recolours surface and label without a
 * render, while `labelColor` is worked out during the render from `iconState`, for icon functions
 * and the loading indicator. The memo saves a render only while properties keep their identity, so
 * elements or functions created anew by the caller render the content again.
 */
import { Children, memo, type ReactNode, useMemo } from 'react';
import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { ReanimatedText, type ReanimatedTextProps } from '../base/Text';
import { ReanimatedView, type ReanimatedViewProps, View, type ViewProps } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import type { RadiusKey } from '../tokens/sizes';
import {
  ButtonInteraction,
  type ButtonSizes,
  type ButtonState,
  type ButtonVariants,
  contentLayouts,
  getColorKey,
  type StateColors,
  SUFFIX_ICON_SIZE,
} from './buttonLooks';
import { SecondaryBackground, useButtonStyles } from './pressFeedback';

type LabelProps = Omit<ReanimatedTextProps, 'children'>;

/**
 * What a function given as children receives. `state` is the shared value, so a press doesn't call
 * the function again; content that should follow the press has to read it in an animated style.
 */
type ButtonContentState = {
  disabled: boolean;
  loading: boolean;
  state: SharedValue<ButtonState>;
  /** Renders the button's label. `labelProps` override its defaults. */
  renderLabel: (text: ReactNode, labelProps?: LabelProps) => ReactNode;
};

/**
 * What an icon function receives. Here `state` is a plain string and `color` a theme key, both
 * fixed for the current render.
 */
type ButtonIconState = {
  disabled: boolean;
  loading: boolean;
  state: ButtonState;
  color: ColorKey;
};

type ButtonIcon = ReactNode | ((state: ButtonIconState) => ReactNode);

export type ButtonInnerProps = Omit<
  ReanimatedViewProps,
  'ref' | 'children' | 'style' | 'borderRadius'
> & {
  children?: ReactNode | ((state: ButtonContentState) => ReactNode);
  loading?: boolean;
  /** "children-contains" shows the label beside the loading indicator. By default, the indicator replaces the label. */
  loadingType?: 'children-contains';
  loadingContent?: ReactNode;
  prefixIcon?: ButtonIcon;
  suffixIcon?: ButtonIcon;
  prefixIconProps?: ViewProps;
  suffixIconProps?: ViewProps;
  /** Centres the icons in their boxes. */
  autoAlignIcon?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  borderRadius?: RadiusKey;
  /** Overrides the variant's colours. A state given here replaces all colours of that state. */
  buttonInteraction?: Partial<Record<ButtonState, StateColors>>;
};

/** The state that `Button` passes to its content. */
type ButtonSituation = {
  variant: ButtonVariants;
  size: ButtonSizes;
  disabled: boolean;
  isIconOnly: boolean;
  isBouncing: boolean;
  scale: SharedValue<number>;
  state: SharedValue<ButtonState>;
  /** For icons that are functions: a change of the shared value `state` wouldn't re-render them. */
  iconState: ButtonState;
};

/** The content of a button: its background, icons, loading indicator and label. */
export const ButtonInner = memo(function ButtonInner({
  variant,
  size,
  disabled,
  isIconOnly,
  isBouncing,
  scale,
  state,
  iconState,
  children,
  loading = false,
  loadingType,
  loadingContent,
  prefixIcon,
  suffixIcon,
  prefixIconProps,
  suffixIconProps,
  autoAlignIcon,
  contentStyle,
  style,
  borderRadius = isIconOnly ? 'circle' : 'button-rounded',
  buttonInteraction,
  debug,
  ...boxProps
}: ButtonInnerProps & ButtonSituation) {
  const theme = useSorrel();
  const layout = contentLayouts[size];
  // The merge goes by whole states. On a primary button, `{ pressed: { labelColor:
  // 'text-on-accent' } }` also drops the pressed background, which then falls back to transparent.
  // The memo keeps the table's identity, on which the colour lookup in `useButtonStyles` depends;
  // a `buttonInteraction` written inline defeats it.
  const colorKeys = useMemo(
    () => ({ ...ButtonInteraction[variant], ...buttonInteraction }),
    [variant, buttonInteraction],
  );
  const { surfaceStyle, bounceStyle, labelStyle } = useButtonStyles({
    state,
    colorKeys,
    isBouncing,
    scale,
  });
  // Follows a press only when an icon is a function. Otherwise `iconState` stays at rest, and the
  // loading indicator keeps its resting colour.
  const labelColor = getColorKey(colorKeys[iconState], 'labelColor');
  const isSecondary = variant === 'secondary';
  // Only the label gives way to the indicator. Icons are drawn while loading, too.
  const isContentShown = !loading || loadingType === 'children-contains';

  // `style` is taken out of `labelProps` so that it joins the animated label colour instead of
  // replacing it. Standing last, it wins where both set the same value. The margins exist only on
  // sides that have an icon.
  const renderLabel: ButtonContentState['renderLabel'] = (text, { style, ...labelProps } = {}) => (
    <ReanimatedText
      variant={layout.labelVariant}
      textAlign="center"
      numberOfLines={1}
      flexShrink={1}
      ml={prefixIcon ? layout.gap : '0'}
      mr={suffixIcon ? layout.gap : '0'}
      debug={debug}
      {...labelProps}
      style={[labelStyle, style]}
    >
      {text}
    </ReanimatedText>
  );

  const renderContent = () => {
    // Pure text gets the label's look. Elements are shown as they are, so they need to bring their
    // own text style and colour.
    if (typeof children === 'function') return children({ disabled, loading, state, renderLabel });
    return isLabelText(children) ? renderLabel(children) : children;
  };

  // The box has a fixed side and cuts off what sticks out, so a larger icon needs a larger box
  // through `iconProps`, which come last and override the defaults.
  const renderIcon = (icon: ButtonIcon, side: number, iconProps: ViewProps | undefined) => (
    <View
      width={side}
      height={side}
      overflow="hidden"
      debug={debug}
      {...(autoAlignIcon && { alignItems: 'center', justifyContent: 'center' })}
      {...iconProps}
    >
      {typeof icon === 'function'
        ? icon({ disabled, loading, state: iconState, color: labelColor })
        : icon}
    </View>
  );

  // The secondary variant skips `surfaceStyle`, as `SecondaryBackground` draws its surface as
  // separate layers. The caller's `contentStyle` and `style` come after the animated styles and so
  // override them.
  return (
    <ReanimatedView
      flex={1}
      alignItems="center"
      justifyContent="center"
      flexDirection={
        prefixIcon || suffixIcon || loadingType === 'children-contains' ? 'row' : 'column'
      }
      px={isIconOnly || variant === 'plain-no-padding' ? '0' : layout.padding}
      borderRadius={borderRadius}
      debug={debug}
      {...boxProps}
      style={[!isSecondary && surfaceStyle, isBouncing && bounceStyle, contentStyle, style]}
    >
      {isSecondary && (
        <SecondaryBackground
          state={state}
          radius={theme.borderRadii[borderRadius]}
          isBouncing={isBouncing}
        />
      )}
      {prefixIcon && renderIcon(prefixIcon, layout.prefixIconSize, prefixIconProps)}
      {loading &&
        (loadingContent ?? (
          <ActivityIndicator
            size="small"
            color={theme.colors[labelColor]}
            style={isContentShown && { marginRight: 4 }}
          />
        ))}
      {isContentShown && renderContent()}
      {suffixIcon && renderIcon(suffixIcon, SUFFIX_ICON_SIZE, suffixIconProps)}
    </ReanimatedView>
  );
});

/** Whether a button's children are only text, including several parts such as `Send {symbol}`. */
export function isLabelText(children: ReactNode): boolean {
  // `Children.toArray` drops null, undefined and booleans. So `[false, 'Send']` is a text, while a
  // lone `false` leaves no pieces and isn't one; without the length check, `every` would call it a
  // text. A fragment counts as an element, even if it holds only text.
  const pieces = Children.toArray(children);
  return (
    pieces.length > 0 &&
    pieces.every(piece => typeof piece === 'string' || typeof piece === 'number')
  );
}
