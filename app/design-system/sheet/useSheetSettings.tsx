import {
  ANIMATION_CONFIGS,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { useSorrel } from '../theme/useSorrel';
import {
  type BackdropPressBehavior,
  BottomSheetBaseBackdrop,
  type BottomSheetBaseBackdropProps,
} from './BottomSheetBaseBackdrop';
import { BottomSheetHandleBar } from './BottomSheetHandleBar';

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
    android_keyboardInputMode: 'adjustResize',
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
