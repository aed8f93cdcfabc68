/*
 * Lays out the bottom row of the tab sheet: an action on the left that depends on the page in
 * front, the button for a new tab in the middle, and the one that closes the sheet on the right.
 * The page index comes from the store, where TabManageContent writes it, so the two need no prop
 * between them. Clearing goes through a question first, while a new tab is started at once. The
 * row can't close the sheet or focus the address bar itself, and calls its owner for both.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { Button, View } from 'app/design-system';
import { Plus } from 'app/design-system/icons/Plus';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { BOTTOM_SHEET_MIN_BOTTOM_INSET } from 'app/design-system/sheet/BottomSheet';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Browser } from '../../state/Browser';
import { browserTracking } from '../../state/browserTracking';
import { askToClear } from '../lists/askToClear';
import { useAccountHistories } from '../sites/useSites';
import { usePreventNewTab, useTabCount } from '../tabs/useTab';

const texts = appLabels.tabSheet;
const TAB_CONTENT_FOOTER_HEIGHT = 56;
/** By then the sheet has closed. */
const FOCUS_DELAY_MS = 500;

interface TabContentFooterProps {
  onRequestClose: () => void;
  /** Gives the address bar the focus. */
  onSpotlightFocus: () => void;
}

/** Buttons that close all tabs or clear the history, open a new tab, and close the sheet. */
export function TabContentFooter({ onRequestClose, onSpotlightFocus }: TabContentFooterProps) {
  // The inset is added to the height and taken off again as padding, so the buttons keep their 56
  // points: with a `bottom` of 34 the footer is 90 high.
  const bottom = Math.max(useSafeAreaInsets().bottom, BOTTOM_SHEET_MIN_BOTTOM_INSET);
  // Index 0 offers to close all tabs and 1 to clear the history. At 2, the bookmarks, the left
  // side is empty, but its view still takes an equal share of the width, so the plus stays in the
  // middle.
  const index = useAppSelector(state => state.browser.tabContentActiveIndex);
  const isFull = usePreventNewTab();
  // The browser goes to its home first, then the sheet is asked to close, and the focus comes
  // last, because the address bar lies behind the sheet until then.
  const openNewTab = () => {
    Browser.home();
    browserTracking.clickAddOnTabManagement();
    onRequestClose();
    requestInteractions(onSpotlightFocus, FOCUS_DELAY_MS);
  };
  return (
    <View
      flexDirection="row"
      alignItems="center"
      px="8"
      style={{ height: TAB_CONTENT_FOOTER_HEIGHT + bottom, paddingBottom: bottom }}
    >
      <View flex={1} alignItems="flex-start">
        {index === 0 && <CloseAllButton />}
        {index === 1 && <ClearHistoryButton />}
      </View>
      <Button
        variant="subtle"
        $iconOnly={{ size: 36 }}
        accessibilityLabel={texts.newTab}
        disabled={isFull}
        // The button's touch area reaches over its neighbours.
        containerStyle={{ zIndex: 1 }}
        onPress={openNewTab}
      >
        <Plus size={16} color={isFull ? 'icon-disable' : 'icon-default'} />
      </Button>
      <View flex={1} alignItems="flex-end">
        <Button variant="plain-monochrome" size="small" onPress={onRequestClose}>
          {commonLabel.done}
        </Button>
      </View>
    </View>
  );
}

/**
 * The press itself closes nothing: it hands the question and `closeAll` to `askToClear`. With no
 * open tabs the button is disabled.
 */
function CloseAllButton() {
  const closeAll = () => {
    Browser.clearTabs();
    browserTracking.clickClearAllOnTabManagement('tab-management');
  };
  return (
    <SharedClearButton
      disabled={useTabCount() === 0}
      onPress={() => askToClear(texts.closeAll.question, closeAll)}
    >
      {texts.closeAll.button}
    </SharedClearButton>
  );
}

/**
 * Sends the same tracking event as CloseAllButton. Only the argument, `recents` here, tells the
 * two apart.
 */
function ClearHistoryButton() {
  const clear = () => {
    Browser.clearHistories();
    browserTracking.clickClearAllOnTabManagement('recents');
  };
  return (
    <SharedClearButton
      disabled={useAccountHistories().length === 0}
      onPress={() => askToClear(appLabels.browserRecents.clearQuestion, clear)}
    >
      {commonLabel.clearAll}
    </SharedClearButton>
  );
}

interface SharedClearButtonProps {
  disabled: boolean;
  onPress: () => void;
  children: string;
}

/**
 * Keeps the look of both clear buttons in one place. The label arrives as `children` with the
 * other props.
 */
const SharedClearButton = (props: SharedClearButtonProps) => (
  <Button variant="plain-link" size="small" {...props} />
);
