/*
 * Puts the pages and the footer into a modal sheet with one fixed height, which doesn't follow its
 * content. The owner opens the sheet through the ref, and both children close it through one
 * shared callback that also records the click.
 */
import { BottomSheet, useForwardBottomSheetModal } from 'app/design-system';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { memo, type Ref } from 'react';
import { browserTracking } from '../../state/browserTracking';
import { TabContentFooter } from './TabContentFooter';
import { TabManageContent } from './TabManageContent';

const HEIGHT = ['98%'];
// A finger that moves sideways turns the pages, and leaves the sheet where it is.
const SIDEWAYS: [number, number] = [-5, 5];
/**
 * The sheet's drag starts after 10 points up or down, but fails after 5 sideways. A diagonal move
 * reaches the sideways limit first, so it goes to the pages.
 */
const UP_OR_DOWN: [number, number] = [-10, 10];

interface TabManageSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  onSpotlightFocus: () => void;
}

/** The sheet with the open tabs, the recent sites and the bookmarks. */
export const TabManageSheet = memo(function TabManageSheet({
  ref,
  onSpotlightFocus,
}: TabManageSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  // Keeps its identity between renders, so the memoised lists below don't render again because of
  // it.
  const close = useMemoizedFn(() => {
    sheet.current?.dismiss();
    browserTracking.clickDoneOnTabManagement();
  });
  return (
    <BottomSheet.Modal
      ref={sheet}
      accessibilityLabel={appLabels.tabSheet.name}
      snapPoints={HEIGHT}
      enableDynamicSizing={false}
      failOffsetX={SIDEWAYS}
      activeOffsetY={UP_OR_DOWN}
    >
      <TabManageContent onRequestClose={close} />
      <TabContentFooter onRequestClose={close} onSpotlightFocus={onSpotlightFocus} />
    </BottomSheet.Modal>
  );
});
