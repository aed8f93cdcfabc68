/*
 * Draws the box behind a text field and the glow around it. The resting state and `filled` pick
 * theme colours during render, and the animated styles then choose between the resting and the
 * focused ones by a shared value. Focus can therefore change the look without a React render.
 */
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated';
import type { ColorKey } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';

/**
 * The object gives the values and the type below, of the same name, their union. The numbers serve
 * just as keys, and the colour tables must cover each of them.
 */
export const BackwardContextState = {
  Active: 0,
  Critical: 1,
  Default: 2,
  Disabled: 3,
  ReadOnly: 4,
} as const;
export type BackwardContextState = (typeof BackwardContextState)[keyof typeof BackwardContextState];

type BoxColors = { background: ColorKey; border: ColorKey };

const { Active, Critical, Default, Disabled, ReadOnly } = BackwardContextState;

/**
 * `Disabled` and `ReadOnly` look the same here, and `Critical` differs from `Default` in its
 * border alone.
 */
const filledColors: Record<BackwardContextState, BoxColors> = {
  [Default]: { background: 'surface-secondary-default', border: 'border-secondary-default' },
  [Active]: { background: 'surface-secondary-hover', border: 'border-secondary-hover' },
  [Disabled]: { background: 'surface-secondary-disable', border: 'border-secondary-disable' },
  [ReadOnly]: { background: 'surface-secondary-disable', border: 'border-secondary-disable' },
  [Critical]: { background: 'surface-secondary-default', border: 'border-secondary-critical' },
};

/**
 * Here `ReadOnly` is the only state with a background, which tells it from `Disabled`.
 */
const outlinedColors: Record<BackwardContextState, BoxColors> = {
  [Default]: { background: 'transparent', border: 'border-secondary-default' },
  [Active]: { background: 'transparent', border: 'border-secondary-hover' },
  [Disabled]: { background: 'transparent', border: 'border-secondary-disable' },
  [ReadOnly]: { background: 'surface-primary-disable', border: 'border-secondary-disable' },
  [Critical]: { background: 'transparent', border: 'border-secondary-critical' },
};

/** How far the glow reaches beyond the box on every side. */
export const GLOW_WIDTH = 4;

const FILL_TRANSITION = { duration: 280 };
const GLOW_TRANSITION = { duration: 300, easing: Easing.inOut(Easing.quad) };

type BackwardContextProps = {
  /** The box's state without focus. With focus, `Default` becomes `Active`. The other states don't change. */
  restingState: BackwardContextState;
  /**
   * A shared value rather than a boolean, so that the animated styles follow it on their own.
   */
  isFocused: SharedValue<boolean>;
  filled: boolean;
  radius: number;
  /**
   * Used as it is, without a lookup in the theme, so it must be a colour and not a key.
   */
  glowColor: string;
};

/** The background of a text field: its box, and a glow around it while the field has focus. */
export function BackwardContext({
  restingState,
  isFocused,
  filled,
  radius,
  glowColor,
}: BackwardContextProps) {
  const { colors } = useSorrel();
  const table = filled ? filledColors : outlinedColors;
  const resting = table[restingState];
  // A `Default` box takes the colours of `Active` on focus. For the other states both entries are
  // the same, so a `Critical` box keeps its red or other critical border and gains only the glow.
  const focused = restingState === Default ? table[Active] : resting;
  // Index 0 is the colour at rest and 1 the one with focus. Both pairs must keep this order.
  const backgrounds = [colors[resting.background], colors[focused.background]] as const;
  const borders = [colors[resting.border], colors[focused.border]] as const;

  // The background fades over 280 ms, while the border changes at once.
  const boxStyle = useAnimatedStyle(() => ({
    backgroundColor: withTiming(backgrounds[isFocused.value ? 1 : 0], FILL_TRANSITION),
    borderColor: borders[isFocused.value ? 1 : 0],
  }));
  const glowStyle = useAnimatedStyle(() => ({
    borderColor: withTiming(isFocused.value ? glowColor : 'transparent', GLOW_TRANSITION),
  }));

  // Disabled and read-only boxes get no glow, even if they receive focus. The glow's radius is
  // larger by its width, which keeps the curves parallel: a box of radius 40 has a glow of 44
  // outside and 40 inside.
  return (
    <>
      {(restingState === Default || restingState === Critical) && (
        <Animated.View style={[styles.glow, { borderRadius: radius + GLOW_WIDTH }, glowStyle]} />
      )}
      <Animated.View style={[styles.box, { borderRadius: radius }, boxStyle]} />
    </>
  );
}

/**
 * Lies behind the field's content and lets touches through to it.
 */
const layer = { position: 'absolute', zIndex: -1, pointerEvents: 'none' } as const;

/**
 * The glow fills the row's height and the box is inset by 4 at the top and bottom: a row of 64
 * holds a box of 56. Sideways the box fills the row, and the glow reaches 4 beyond it.
 */
const styles = StyleSheet.create({
  glow: {
    ...layer,
    top: 0,
    bottom: 0,
    left: -GLOW_WIDTH,
    right: -GLOW_WIDTH,
    borderWidth: GLOW_WIDTH,
  },
  box: { ...layer, top: GLOW_WIDTH, bottom: GLOW_WIDTH, left: 0, right: 0, borderWidth: 1 },
});
