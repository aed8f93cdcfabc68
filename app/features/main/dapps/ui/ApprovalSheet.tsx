/*
 * Lays out a sheet whose children scroll while the footer keeps its place beneath them. The ref
 * and the two handlers pass through to the modal, whereas scrollRef goes to the scroll view, so
 * that a parent can control the content's position. The sheet has a toast container of its own,
 * placed last so that it is drawn over the content.
 */
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { BottomSheet, View } from 'app/design-system';
import { getBottomsheetBottomPadding } from 'app/design-system/screen/screenSizes';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import type { ComponentRef, ReactNode, Ref, RefObject } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export type ApprovalContent = ComponentRef<typeof BottomSheet.ScrollView>;

interface ApprovalSheetProps {
  ref: RefObject<BottomSheetModalHandle | null>;
  scrollRef?: Ref<ApprovalContent>;
  onChange: (index: number) => void;
  onDismiss: () => void;
  /** Stays visible below the scrolling content. */
  footer: ReactNode;
  children: ReactNode;
}

/**
 * The only height, as dynamic sizing is off. Being outside the component, the array stays the same
 * between renders.
 */
const HEIGHT = ['100%'];
const LEAST_BOTTOM_SPACE = 16;

/** A sheet as high as the screen, for requests that the user has to read before answering. */
export function ApprovalSheet({ scrollRef, footer, children, ...frame }: ApprovalSheetProps) {
  const { bottom } = useSafeAreaInsets();
  // The inset counts only above 16: an inset of 0 gives 16 and one of 34 gives 34, each plus the
  // sheet's own padding.
  const paddingBottom = Math.max(bottom, LEAST_BOTTOM_SPACE) + getBottomsheetBottomPadding();
  return (
    <BottomSheet.Modal snapPoints={HEIGHT} enableDynamicSizing={false} {...frame}>
      <View flex={1}>
        <BottomSheet.ScrollView
          ref={scrollRef}
          style={{ flex: 1 }}
          contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 24 }}
        >
          {children}
        </BottomSheet.ScrollView>
        <View px="20" pt="12" style={{ paddingBottom }}>
          {footer}
        </View>
      </View>
      <ToastContainer $custom topInset={0} />
    </BottomSheet.Modal>
  );
}
