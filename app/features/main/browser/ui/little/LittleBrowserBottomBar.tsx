/*
 * Draws the row of buttons below the little browser's page, and the menu that opens above it. The
 * page's state comes in as `page` and decides which buttons are enabled, while commands go the
 * other way, straight to the web view through the `view` ref. Closing and minimising are left to
 * the sheet, which owns the motion. The menu's options close the menu themselves as they are used.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { safeOpenUrl } from 'app/core/links/openLinks';
import { ReanimatedView, View } from 'app/design-system';
import { ArrowCounterClockwise } from 'app/design-system/icons/ArrowCounterClockwise';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { DotsThree } from 'app/design-system/icons/DotsThree';
import { Globe } from 'app/design-system/icons/Globe';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import type { PageState, WebViewHandle } from 'app/platform/webView/types';
import type { ReactNode, RefObject } from 'react';
import { ContextMenuOption } from '../spotlight/ContextMenuOption';
import { SpotlightContextMenu } from '../spotlight/SpotlightContextMenu';
import { DisconnectButton, ShareButton } from '../spotlight/SpotlightContextMenuContent';
import { useSpin } from '../spotlight/useSpin';
import { useSpotlightContextMenu } from '../spotlight/useSpotlightMenu';

const texts = appLabels.littleBrowser;
const menu = appLabels.browserMenu;

/**
 * Also sets the height of each button and lifts the menu: its bottom edge lies at 60 + 5 = 65,
 * just above the bar.
 */
const HEIGHT = 60;
const TURN_MS = 600;
/** The menu's width and a small margin beside it, in points. */
const MENU_ROOM = 284;

interface LittleBrowserBottomBarProps {
  page: PageState;
  /**
   * The ref is empty until a web view is mounted, so each command uses `?.` and does nothing
   * before that.
   */
  view: RefObject<WebViewHandle | null>;
  /** Omit it if the little browser can't be minimised. */
  onMinimize?: () => void;
  onClose: () => void;
}

export function LittleBrowserBottomBar({
  page,
  view,
  onMinimize,
  onClose,
}: LittleBrowserBottomBarProps) {
  // This state is not local to the bar. The sheet resets it when it unmounts.
  const [isMenuOpen, setMenu] = useSpotlightContextMenu();
  const closeMenu = () => setMenu(false);
  const { style, turn } = useSpin(TURN_MS);
  // With a minimise button, five equal slots share the width, and the menu's slot, the fourth,
  // ends at 0.8 of it. On a width of 320, 0.8 * 320 - 284 = -28 moves the menu 28 points past its
  // slot. From a width of 380 on, the result is at least 20 and the usual 20 applies.
  const { width } = useWindowDimensions();
  // On a narrow screen, the menu moves to the right. With a minimise button beside the menu's button, it would otherwise
  // reach beyond the left edge.
  const menuRight = onMinimize ? Math.min(20, 0.8 * width - MENU_ROOM) : 20;
  return (
    <View flexDirection="row" alignItems="center" height={HEIGHT}>
      <NavButton
        label={menu.back}
        disabled={!page.canGoBack}
        onPress={() => view.current?.goBack()}
      >
        <CaretLeft size={20} />
      </NavButton>
      <NavButton
        label={appLabels.browserBar.reload}
        onPress={() => {
          // The turn answers the press itself. It doesn't follow `page.loading`, so it says
          // nothing about when the page is ready.
          view.current?.reload();
          turn();
        }}
      >
        <ReanimatedView style={style}>
          <ArrowCounterClockwise size={20} />
        </ReanimatedView>
      </NavButton>
      <NavButton
        label={menu.forward}
        disabled={!page.canGoForward}
        onPress={() => view.current?.goForward()}
      >
        <CaretRight size={20} />
      </NavButton>
      <View flex={1} height={HEIGHT}>
        <NavButton
          label={appLabels.browserBar.menu}
          group={isMenuOpen ? 'close menu' : 'open menu'}
          onPress={() => setMenu(!isMenuOpen)}
        >
          <DotsThree size={24} />
        </NavButton>
        <SpotlightContextMenu right={menuRight} bottom={HEIGHT + 5}>
          <ShareButton page={page} onShare={closeMenu} />
          <ContextMenuOption
            icon={<X size={20} />}
            label={menu.closeTab}
            onPress={() => {
              // The menu closes first, because the sheet stays mounted while it slides away and
              // would carry an open menu with it.
              closeMenu();
              onClose();
            }}
          />
          <OpenExternalBrowserButton url={page.url} onPress={closeMenu} />
          <DisconnectButton page={page} onDisconnect={closeMenu} />
        </SpotlightContextMenu>
      </View>
      {onMinimize && (
        <NavButton label={texts.minimize} onPress={onMinimize}>
          <CaretDown size={20} />
        </NavButton>
      )}
    </View>
  );
}

interface NavButtonProps {
  label: string;
  /**
   * Only the menu's button sets this, with a value that tells opening from closing.
   */
  group?: string;
  disabled?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * `flex: 1` gives the buttons equal widths, which the calculation of `menuRight` relies on. A
 * disabled button stays in place, faded, so the others don't shift.
 */
const NavButton = ({ label, group, disabled = false, onPress, children }: NavButtonProps) => (
  <BouncingPressable
    bounce={0.88}
    disabled={disabled}
    containerProps={{
      flex: 1,
      height: HEIGHT,
      alignItems: 'center',
      justifyContent: 'center',
      accessibilityLabel: label,
      group,
      hitSlop: 0,
    }}
    opacity={disabled ? 0.4 : 1}
    onPress={onPress}
  >
    {children}
  </BouncingPressable>
);

/**
 * `onPress` runs only if there is a URL to open. It closes the menu and doesn't replace the
 * opening.
 */
const OpenExternalBrowserButton = ({ url, onPress }: { url: string; onPress: () => void }) => (
  <ContextMenuOption
    icon={<Globe size={20} />}
    label={texts.openOutside}
    onPress={() => {
      // The URL is empty until the sheet has heard of a first page. The user then gets a warning,
      // and the menu stays open.
      if (!url) {
        Toast.arise({ content: texts.noUrl, intent: 'warning' });
        return;
      }
      onPress();
      // The menu is told to close before the URL is handed over, so that leaving the app doesn't
      // compete with that change.
      requestInteractions(() => safeOpenUrl(url));
    }}
  />
);
