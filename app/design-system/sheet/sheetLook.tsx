import {
  ANIMATION_CONFIGS,
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetProps,
  useBottomSheet,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, memo, useCallback, useMemo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { View } from '../base/View';
import { useSorrel } from '../theme/useSorrel';
import { useAimedPress } from '../touchable/useAimedPress';
import { useSheetGestures } from './useSheetGestures';

export type SheetLookProps = {
  backdropPressBehavior?: BackdropPressBehavior;
  /** Keep this object between renders: a new one remounts the backdrop. */
  backdropProps?: Partial<BottomSheetBaseBackdropProps>;
  backgroundStyle?: BottomSheetProps['backgroundStyle'];
};

// By default, the sheet library's spring ends half a second after the sheet has stopped moving, and until then the
// backdrop takes every touch.
const motion = { ...ANIMATION_CONFIGS, energyThreshold: 1e-5 };

/** The settings of the sheet library that all sheets share: their look, motion, gestures and accessibility. */
export function useSheetSettings({
  backdropPressBehavior = 'close',
  backdropProps,
  backgroundStyle,
}: SheetLookProps) {
  const { colors, borderRadii } = useSorrel();
  const background = useMemo(
    () => [
      {
        backgroundColor: colors['background-default'],
        borderColor: colors['border-secondary-default'],
        borderWidth: 1,
        borderRadius: borderRadii['20'],
      },
      backgroundStyle,
    ],
    [colors, borderRadii, backgroundStyle],
  );
  const renderBackdrop = useCallback(
    (kitProps: BottomSheetBackdropProps) => (
      <BottomSheetBaseBackdrop
        pressBehavior={backdropPressBehavior}
        {...kitProps}
        {...backdropProps}
      />
    ),
    [backdropPressBehavior, backdropProps],
  );
  return {
    animationConfigs: motion,
    enablePanDownToClose: true,
    gestureEventsHandlersHook: useSheetGestures,
    // With "adjustPan", the sheet library itself lifts a sheet above the keyboard. Android no longer shrinks the window
    // for the keyboard.
    android_keyboardInputMode: 'adjustPan',
    backgroundComponent: SheetBackground,
    backgroundStyle: background,
    handleComponent: BottomSheetHandleBar,
    backdropComponent: renderBackdrop,
    // By default the sheet library makes a sheet a single element for screen readers, which hides the sheet's content
    // from them.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
  } as const satisfies Partial<BottomSheetProps>;
}

/** Replaces the sheet library's background, which screen readers announce as a slider. */
const SheetBackground = ({ pointerEvents, style }: BottomSheetBackgroundProps) => (
  <View style={[{ pointerEvents }, style]} />
);

export const HANDLE_COMPONENT_WIDTH = 45;

export function BottomSheetHandleBar() {
  return (
    <View width={HANDLE_COMPONENT_WIDTH} alignSelf="center" my="8">
      <View height={4} backgroundColor="icon-subdued" borderRadius="8" />
    </View>
  );
}

type BackdropPressBehavior = 'close' | 'collapse' | 'none';

type KitProps = ComponentProps<typeof BottomSheetBackdrop>;

type BottomSheetBaseBackdropProps = BottomSheetBackdropProps &
  Omit<KitProps, 'pressBehavior'> & {
    pressBehavior?: BackdropPressBehavior;
    /** Keeps the caller's `appearsOnIndex` and `disappearsOnIndex`. The backdrop is black then. */
    overrideMode?: boolean;
    onPressBackdrop?: () => void;
  };

/** A sheet's backdrop. It covers the screen from the sheet's first open position on. */
export const BottomSheetBaseBackdrop = memo(function BottomSheetBaseBackdrop({
  overrideMode = false,
  onPressBackdrop,
  pressBehavior = 'close',
  style,
  ...props
}: BottomSheetBaseBackdropProps) {
  const { colors } = useSorrel();
  const { close, snapToIndex } = useBottomSheet();
  const press = useAimedPress(() => {
    onPressBackdrop?.();
    if (pressBehavior === 'close') close();
    if (pressBehavior === 'collapse') snapToIndex(0);
  });
  return (
    <BottomSheetBackdrop
      // The sheet library's own press doesn't ignore the second tap of a double tap. The `Pressable` below does.
      pressBehavior="none"
      opacity={0.8}
      // With a keyboard or a screen reader, the user closes the sheet by `ModalLayer`.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      {...props}
      {...(!overrideMode && {
        appearsOnIndex: 0,
        disappearsOnIndex: -1,
        style: [{ backgroundColor: colors['background-overlay'] }, style],
      })}
    >
      <Pressable style={StyleSheet.absoluteFill} accessible={false} tabIndex={-1} onPress={press} />
    </BottomSheetBackdrop>
  );
});
