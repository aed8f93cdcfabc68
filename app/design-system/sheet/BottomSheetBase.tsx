import KitBottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import type { Ref } from 'react';
import { type BottomSheetHandle, useForwardBottomSheet } from './sheetHandles';
import { type SheetLookProps, useSheetSettings } from './useSheetSettings';

export type BottomSheetBaseProps = BottomSheetProps &
  SheetLookProps & { ref?: Ref<BottomSheetHandle> };

/** A sheet docked in its screen. */
export function BottomSheetBase({
  ref,
  backdropPressBehavior,
  backdropProps,
  backgroundStyle,
  ...props
}: BottomSheetBaseProps) {
  const sheet = useForwardBottomSheet(ref);
  const settings = useSheetSettings({ backdropPressBehavior, backdropProps, backgroundStyle });
  return <KitBottomSheet ref={sheet} {...settings} {...props} />;
}
