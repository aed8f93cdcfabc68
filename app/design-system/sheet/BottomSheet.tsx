/*
 * Gathers the parts that sheets are built from under one name, `BottomSheet`, and adds the
 * floating `Dialog`. `Modal` and `Dialog` both end in `BottomSheetBaseModal`, so both stay hidden
 * until `present` is called on their ref. The title takes its id from the modal layer around it,
 * which is how it names the sheet to screen readers. The scrolling parts are the sheet library's
 * own, passed on unchanged.
 */
import {
  BottomSheetFlatList,
  BottomSheetScrollView,
  BottomSheetSectionList,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { screen } from 'app/platform/screen';
import type { ComponentProps } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TextProps } from '../base/Text';
import { debugOutline, themedBox } from '../base/themedComponents';
import { View } from '../base/View';
import { useWindowTopInset } from '../screen/CardInsets';
import type { SorrelTheme } from '../theme/SorrelTheme';
import {
  BottomSheetBase,
  BottomSheetBaseModal,
  type BottomSheetBaseModalProps,
} from './BottomSheetBase';
import { LayerTitle } from './ModalLayer';
import { useForwardDialog } from './sheetHandles';
import { BottomSheetBaseBackdrop, BottomSheetHandleBar } from './sheetLook';

/** The least space below the content of a sheet or a dialog. */
export const BOTTOM_SHEET_MIN_BOTTOM_INSET = 32;

/**
 * The props come after `topInset`, so a caller can replace it.
 */
function Modal(props: BottomSheetBaseModalProps) {
  return <BottomSheetBaseModal topInset={useWindowTopInset()} {...props} />;
}

function Title(props: TextProps) {
  return <LayerTitle role="heading" variant="h6" textAlign="center" mt="8" mb="16" {...props} />;
}

const ThemedSheetView = themedBox<SorrelTheme, ComponentProps<typeof BottomSheetView>>(
  BottomSheetView,
);

type StyledViewProps = ComponentProps<typeof ThemedSheetView> & {
  /** Adds space below the content, which keeps it off the screen's bottom edge. */
  autoInset?: boolean;
  debug?: boolean;
};

/**
 * The space is a last child rather than padding, so a caller's own padding adds to it. A bottom
 * inset of 34 gives 34, and one of 0 still gives 32.
 */
function StyledView({ autoInset = true, debug, children, ...props }: StyledViewProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ThemedSheetView {...debugOutline(debug)} {...props}>
      {children}
      {autoInset && <View height={Math.max(bottom, BOTTOM_SHEET_MIN_BOTTOM_INSET)} />}
    </ThemedSheetView>
  );
}

export const BottomSheet = {
  Modal,
  Title,
  StyledView,
  View: BottomSheetView,
  ScrollView: BottomSheetScrollView,
  SectionList: BottomSheetSectionList,
  FlatList: BottomSheetFlatList,
  Core: BottomSheetBase,
  HandleBar: BottomSheetHandleBar,
  Backdrop: BottomSheetBaseBackdrop,
};

const TOP_GAP = 32;

/** A card that floats above the screen's bottom edge, as high as its content. */
export function Dialog({ ref, style, ...props }: BottomSheetBaseModalProps) {
  const dialog = useForwardDialog(ref);
  const top = useWindowTopInset();
  const bottomInset = Math.max(useSafeAreaInsets().bottom, BOTTOM_SHEET_MIN_BOTTOM_INSET);
  // With a window of 800, a top inset of 24 and a bottom inset of 20, `bottomInset` is 32 and the
  // content may grow to 800 - (24 + 32 + 32) = 712. The props come last and can replace any of
  // these settings, but `style` is taken out first and merged, so the side margins remain unless
  // it overrides them.
  return (
    <BottomSheetBaseModal
      ref={dialog}
      detached
      handleComponent={null}
      maxDynamicContentSize={screen.getSizes().window.height - (top + bottomInset + TOP_GAP)}
      bottomInset={bottomInset}
      style={[{ marginHorizontal: 40, overflow: 'hidden' }, style]}
      {...props}
    />
  );
}
