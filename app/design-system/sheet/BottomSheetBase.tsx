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

/** A sheet that is part of its screen, not modal. */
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
    /** Names the sheet to screen readers. Not needed if the sheet has a title. */
    accessibilityLabel?: string;
    /** The user can't leave the sheet by a key or a gesture of the system, such as Escape or Back. */
    isBlocking?: boolean;
  };

/** A sheet above everything else, opened by `present`. A sheet that it covers is shown again afterwards. */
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
  // Memoized, since the sheet library remounts a sheet when this component changes.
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
      // By default the sheet library closes the sheet below for good.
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
 * The sheet library renders a sheet at the app's root, outside the error boundaries around the sheet's owner. This
 * boundary hands an error to the owner, which throws it in its own place.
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
 * Renders nothing once the sheet has closed. The sheet library shows a closed sheet again if its owner re-renders at
 * that moment.
 */
function SheetLayer({ control, turn, ...props }: SheetLayerProps) {
  const isOver = useTurn(control) !== turn;
  return isOver ? null : <OpenLayer control={control} {...props} />;
}

function OpenLayer({ control, isBlocking, children }: Omit<SheetLayerProps, 'turn'>) {
  const [isClosing, setClosing] = useState(false);
  useLayoutEffect(() => {
    // Pop-overs would lie above the sheet.
    closePopOvers();
    control.onMount(() => setClosing(true));
  }, [control]);
  return (
    <ModalLayer onCancel={isBlocking ? undefined : control.close}>
      {children}
      {/* Takes all touches while the sheet closes: the second tap of a double tap would press whatever has just come
          under the finger. */}
      {isClosing && <View collapsable={false} style={StyleSheet.absoluteFill} />}
    </ModalLayer>
  );
}
