import KitBottomSheet, {
  BottomSheetModal,
  type BottomSheetModalProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useLayoutEffect, useState } from 'react';
import { closePopOvers } from '../popover/openPopOvers';
import { LayerLabel, ModalLayer } from './ModalLayer';
import {
  type BottomSheetHandle,
  type BottomSheetModalHandle,
  useForwardBottomSheet,
} from './sheetHandles';
import { type SheetLookProps, useSheetSettings } from './sheetLook';
import { type ModalControl, useModalControl } from './useModalControl';

type BottomSheetBaseProps = BottomSheetProps & SheetLookProps & { ref?: Ref<BottomSheetHandle> };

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

export type BottomSheetBaseModalProps = Omit<BottomSheetModalProps, 'accessibilityLabel'> &
  SheetLookProps & {
    ref?: Ref<BottomSheetModalHandle>;
    /** Names the sheet to screen readers. A sheet with a title is named by it. */
    accessibilityLabel?: string;
    /** No key and no gesture of the system leads out of it. */
    isBlocking?: boolean;
  };

/** A sheet above everything, shown once it is presented. One that it covers is there again afterwards. */
export function BottomSheetBaseModal({
  ref,
  backdropPressBehavior,
  backdropProps,
  backgroundStyle,
  accessibilityLabel,
  isBlocking = false,
  onAnimate,
  onChange,
  onDismiss,
  children,
  ...props
}: BottomSheetBaseModalProps) {
  const { control, callbacks } = useModalControl(ref, { onAnimate, onChange, onDismiss });
  const settings = useSheetSettings({ backdropPressBehavior, backdropProps, backgroundStyle });
  // The kit builds a sheet anew when this component changes.
  const [Layer] = useState(() => ({ children: sheet }: { children?: ReactNode }) => (
    <SheetLayer control={control} isBlocking={isBlocking}>
      {sheet}
    </SheetLayer>
  ));
  const label = accessibilityLabel && <LayerLabel>{accessibilityLabel}</LayerLabel>;

  return (
    <BottomSheetModal
      ref={control.kit}
      containerComponent={Layer}
      // By default the kit closes the one below for good.
      stackBehavior="push"
      {...settings}
      {...props}
      {...callbacks}
    >
      {data => (
        <>
          {label}
          {typeof children === 'function' ? children(data) : children}
        </>
      )}
    </BottomSheetModal>
  );
}

interface SheetLayerProps {
  control: ModalControl;
  isBlocking: boolean;
  children: ReactNode;
}

/** Is there as long as the sheet is. */
function SheetLayer({ control, isBlocking, children }: SheetLayerProps) {
  const [isLost, setLost] = useState(control.isLost);
  useLayoutEffect(() => {
    control.onLost = () => setLost(true);
    // They would lie above it.
    closePopOvers();
    return control.onMount();
  }, [control]);
  if (isLost) return null;
  return <ModalLayer onCancel={isBlocking ? undefined : control.close}>{children}</ModalLayer>;
}
