import { BottomSheetBackdrop, type BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { type ComponentProps, memo } from 'react';
import { useSorrel } from '../theme/useSorrel';

export type BackdropPressBehavior = 'close' | 'collapse' | 'none';

type KitProps = ComponentProps<typeof BottomSheetBackdrop>;

export type BottomSheetBaseBackdropProps = BottomSheetBackdropProps &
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
