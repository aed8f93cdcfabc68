import {
  ANIMATION_CONFIGS,
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, memo, useCallback, useMemo } from 'react';
import { View } from '../base/View';
import { useSorrel } from '../theme/useSorrel';
import { useSheetGestures } from './useSheetGestures';

export type SheetLookProps = {
  backdropPressBehavior?: BackdropPressBehavior;
  /** Keep this object between renders: a new one builds the backdrop anew. */
  backdropProps?: Partial<BottomSheetBaseBackdropProps>;
  backgroundStyle?: BottomSheetProps['backgroundStyle'];
};

// Where the kit's spring ends by itself the sheet stands still for half a second more, and its
// backdrop still takes every touch.
const motion = { ...ANIMATION_CONFIGS, energyThreshold: 1e-5 };

/** The look and the habits that docked and modal sheets share, as settings of the kit. */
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
    // The kit lifts a sheet above the keyboard. Android no longer shrinks the window for it.
    android_keyboardInputMode: 'adjustPan',
    backgroundComponent: SheetBackground,
    backgroundStyle: background,
    handleComponent: BottomSheetHandleBar,
    backdropComponent: renderBackdrop,
    // As one element for screen readers, as the kit has it, a sheet would hide what it holds.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
  } as const satisfies Partial<BottomSheetProps>;
}

/** The kit's own background is a slider to screen readers. */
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
    pressBehavior?: BackdropPressBehavior | number;
    /** Leaves the colour and the positions at which the backdrop shows to the other properties. */
    overrideMode?: boolean;
    onPressBackdrop?: () => void;
  };

/** Covers the screen as soon as the sheet is open at all. */
export const BottomSheetBaseBackdrop = memo(function BottomSheetBaseBackdrop({
  overrideMode = false,
  onPressBackdrop,
  pressBehavior = 'close',
  style,
  ...props
}: BottomSheetBaseBackdropProps) {
  const { colors } = useSorrel();
  return (
    <BottomSheetBackdrop
      // The kit's own "collapse" goes to where the backdrop disappears: it closes the sheet.
      pressBehavior={pressBehavior === 'collapse' ? 0 : pressBehavior}
      opacity={0.8}
      // Keyboards and screen readers have their own way out: see ModalLayer.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      onPress={onPressBackdrop}
      {...props}
      {...(!overrideMode && {
        appearsOnIndex: 0,
        disappearsOnIndex: -1,
        style: [{ backgroundColor: colors['background-overlay'] }, style],
      })}
    />
  );
});
