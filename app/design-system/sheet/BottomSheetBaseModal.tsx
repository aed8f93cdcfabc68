import { BottomSheetModal, type BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useState } from 'react';
import { LayerLabel, ModalLayer } from './ModalLayer';
import { type BottomSheetModalHandle, useForwardBottomSheetModal } from './sheetHandles';
import { type SheetLookProps, useSheetSettings } from './useSheetSettings';

export type BottomSheetBaseModalProps = Omit<BottomSheetModalProps, 'accessibilityLabel'> &
  SheetLookProps & {
    ref?: Ref<BottomSheetModalHandle>;
    /** Names the sheet to screen readers. A sheet with a title is named by it. */
    accessibilityLabel?: string;
  };

/** A sheet above everything, shown once it is presented. */
export function BottomSheetBaseModal({
  ref,
  backdropPressBehavior,
  backdropProps,
  backgroundStyle,
  accessibilityLabel,
  children,
  ...props
}: BottomSheetBaseModalProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const settings = useSheetSettings({ backdropPressBehavior, backdropProps, backgroundStyle });
  // The kit builds a sheet anew when this component changes.
  const [Layer] = useState(() => ({ children: content }: { children?: ReactNode }) => (
    <ModalLayer onCancel={() => sheet.current?.close()}>{content}</ModalLayer>
  ));
  const label = accessibilityLabel && <LayerLabel>{accessibilityLabel}</LayerLabel>;

  return (
    <BottomSheetModal ref={sheet} containerComponent={Layer} {...settings} {...props}>
      {typeof children === 'function' ? (
        data => (
          <>
            {label}
            {children(data)}
          </>
        )
      ) : (
        <>
          {label}
          {children}
        </>
      )}
    </BottomSheetModal>
  );
}
