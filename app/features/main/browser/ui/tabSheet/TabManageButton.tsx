/*
 * Draws one button with two roles, chosen by the number of open tabs. Without tabs it shows a plus
 * and passes the press on to `onPress`; otherwise it shows the count and presents the sheet
 * through its ref. The sheet is rendered beside the button and gets the same callback, for its own
 * button for a new tab.
 */
import { Text } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { PlusBold } from 'app/design-system/icons/PlusBold';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import { BrowserServices } from '../../state/BrowserServices';
import { browserTracking } from '../../state/browserTracking';
import { viewShotOffset } from '../../state/tabRegistries';
import { useScreenSheet } from '../sites/useScreenSheet';
import { useTabCount } from '../tabs/useTab';
import { TabManageSheet } from './TabManageSheet';

const texts = appLabels.tabSheet;

type TabManageButtonProps = Omit<StyledTouchableOpacityProps, 'onPress' | 'children'> & {
  /** Focuses the address bar. A URL that is entered there opens a new tab. */
  onPress: () => void;
};

/** Shows the number of open tabs, and opens their sheet. */
export function TabManageButton({ onPress, ...props }: TabManageButtonProps) {
  const count = useTabCount();
  const sheet = useScreenSheet();
  // The sheet is memoised, and `onPress` may be a new function at each render of the parent. A
  // handler that stays the same spares the sheet those renders.
  const focusAddress = useLatestHandler(onPress);
  const press = () => {
    if (count === 0) {
      browserTracking.clickAddOnTabManagement();
      onPress();
      return;
    }
    // The picture is requested before the sheet is presented, but not awaited, so the sheet
    // doesn't open later because of it.
    pictureActiveTab();
    sheet.current?.present();
    browserTracking.clickTabIconOnBrowser();
  };
  return (
    <>
      <StyledTouchableOpacity
        width={24}
        height={24}
        alignItems="center"
        justifyContent="center"
        borderWidth={1}
        borderColor="icon-on-secondary"
        style={{ borderRadius: 6 }}
        accessibilityLabel={count > 0 ? formatString(texts.openTabs, count) : texts.newTab}
        onPress={press}
        {...props}
      >
        {count > 0 ? (
          <Text variant="body-xs" color="icon-on-secondary">
            {count}
          </Text>
        ) : (
          <PlusBold size={12} color="icon-on-secondary" />
        )}
      </StyledTouchableOpacity>
      <TabManageSheet ref={sheet} onSpotlightFocus={focusAddress} />
    </>
  );
}

/** Takes a screenshot for the tab's card, unless the last one will do. */
function pictureActiveTab(): void {
  const tabId = BrowserServices.activeTab();
  // No tab is in front while the browser's home is shown, so there is no page to picture.
  if (!tabId) return;
  // TabPage stores this offset as the page scrolls. Only a tab without an entry makes the picture
  // mandatory: an offset of 0 is an entry too, so a page that was scrolled back to its top
  // doesn't.
  const latestOffset = viewShotOffset.get(tabId);
  void BrowserServices.takeScreenShot(tabId, {
    mandatory: latestOffset === undefined,
    latestOffset,
  });
}
