/*
 * Shows a modal sheet as a detached card, opened through the caller's ref and limited in height to
 * fit the window.
 */
import { screen } from 'app/platform/screen';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BOTTOM_SHEET_MIN_BOTTOM_INSET } from './BottomSheet';
import { BottomSheetBaseModal, type BottomSheetBaseModalProps } from './BottomSheetBaseModal';
import { useForwardDialog } from './sheetHandles';

const TOP_GAP = 32;

/** A card that floats above the screen's bottom edge, as high as what it holds. */
export function Dialog({ ref, style, ...props }: BottomSheetBaseModalProps) {
  const dialog = useForwardDialog(ref);
  const insets = useSafeAreaInsets();
  // With a bottom inset of 34, a top inset of 47 and a window of 800, the content may be 800 - (47
  // + 34 + 32) = 687 high.
  const bottomInset = Math.max(insets.bottom, BOTTOM_SHEET_MIN_BOTTOM_INSET);
  return (
    <BottomSheetBaseModal
      ref={dialog}
      detached
      handleComponent={null}
      maxDynamicContentSize={screen.getSizes().window.height - (insets.top + bottomInset + TOP_GAP)}
      bottomInset={bottomInset}
      style={[{ marginHorizontal: 40, overflow: 'hidden' }, style]}
      {...props}
    />
  );
}
