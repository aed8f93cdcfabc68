import KitBottomSheet, {
  BottomSheetModal,
  type BottomSheetModalProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { Component, type ReactNode, type Ref, useLayoutEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { closePopOvers } from '../popover/openPopOvers';
import { LayerLabel, ModalLayer } from './ModalLayer';
import {
  type BottomSheetHandle,
  type BottomSheetModalHandle,
  useForwardBottomSheet,
} from './sheetHandles';
import { type SheetLookProps, useSheetSettings } from './sheetLook';
import { type ModalControl, useModalControl, useTurn } from './useModalControl';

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
  const turn = useTurn(control);
  const [failure, setFailure] = useState<Failure>();
  // The kit builds a sheet anew when this component changes.
  const Layer = useMemo(
    () =>
      ({ children: sheet }: { children?: ReactNode }) => (
        <SheetBoundary onFailure={setFailure}>
          <SheetLayer {...{ control, turn, isBlocking }}>{sheet}</SheetLayer>
        </SheetBoundary>
      ),
    [control, turn, isBlocking],
  );
  if (failure) throw failure.error;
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

interface Failure {
  error: unknown;
}

interface SheetBoundaryProps {
  onFailure: (failure: Failure) => void;
  children: ReactNode;
}

/**
 * The kit draws a sheet at the app's root, where no boundary of its owner reaches: what fails in there has to fail in
 * the owner's place.
 */
class SheetBoundary extends Component<SheetBoundaryProps> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    this.props.onFailure({ error });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

interface SheetLayerProps {
  control: ModalControl;
  turn: number;
  isBlocking: boolean;
  children: ReactNode;
}

/**
 * Is there as long as the sheet is. The kit puts a sheet back that has just closed if its owner was
 * drawn anew at that moment.
 */
function SheetLayer({ control, turn, ...props }: SheetLayerProps) {
  const isOver = useTurn(control) !== turn;
  return isOver ? null : <OpenLayer control={control} {...props} />;
}

function OpenLayer({ control, isBlocking, children }: Omit<SheetLayerProps, 'turn'>) {
  const [isClosing, setClosing] = useState(false);
  useLayoutEffect(() => {
    // They would lie above it.
    closePopOvers();
    control.onMount(() => setClosing(true));
  }, [control]);
  return (
    <ModalLayer onCancel={isBlocking ? undefined : control.close}>
      {children}
      {/* The second of two quick taps would press what has just come under the finger. */}
      {isClosing && <View collapsable={false} style={StyleSheet.absoluteFill} />}
    </ModalLayer>
  );
}
