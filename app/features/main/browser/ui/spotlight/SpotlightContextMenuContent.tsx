/*
 * Builds the entries of the page menu: bookmark, share, close the tab, disconnect, and a row with
 * back and forward. `SpotlightInput` supplies the page, the menu's setter and the function that
 * empties the field. Entries act on the tab through `useBrowserApi` or on the wallet session
 * through `sessionsManager`. Sharing, closing the tab and disconnecting close the menu before
 * their own work starts, while back and forward leave the menu's state alone.
 */
import { sessionsManager } from 'app/connections/sessionsManager';
import { Button, View } from 'app/design-system';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { Power } from 'app/design-system/icons/Power';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { share } from 'app/platform/share';
import { memo } from 'react';
import type { NavigateState } from '../../state/browserSlice';
import { browserTracking } from '../../state/browserTracking';
import { usePageSession } from '../connection/useConnection';
import { useBrowserApi } from '../tabs/useTab';
import { BookmarkToggle } from './BookmarkToggle';
import { ContextMenuOption } from './ContextMenuOption';

const texts = appLabels.browserMenu;

interface SpotlightContextMenuContentProps {
  page: NavigateState;
  setMenu: (isOpen: boolean) => void;
  /** Empties the address bar. */
  clear: () => void;
}

/** The menu of the page in front. */
export const SpotlightContextMenuContent = memo(function SpotlightContextMenuContent({
  page,
  setMenu,
  clear,
}: SpotlightContextMenuContentProps) {
  // Bound to the tab of the `page` prop, so closing, back and forward act on the tab whose page
  // this menu describes.
  const api = useBrowserApi(page.tabId);
  const close = () => setMenu(false);
  return (
    <>
      <View height={4} />
      <BookmarkToggle
        label
        id={page.url}
        requestClose={close}
        onBookmark={({ url }) => browserTracking.clickBookmarkOnBrowserControl(url)}
        onUndoBookmark={({ url }) => browserTracking.clickUndoBookmarkOnBrowserControl(url)}
      />
      <ShareButton
        page={page}
        onShare={({ url }) => {
          // Runs before the share sheet is requested, because `ShareButton` calls `onShare` first.
          browserTracking.clickShareOnBrowserControl(url);
          close();
        }}
      />
      <ContextMenuOption
        icon={<X size={20} />}
        label={texts.closeTab}
        onPress={() => {
          close();
          // In `SpotlightInput` this sets the typed text to an empty string and resets the search
          // query, so no suggestions for old text outlast the tab.
          clear();
          api.close();
        }}
      />
      <DisconnectButton page={page} onDisconnect={close} />
      <SpotlightContextMenuNavigator
        canGoBack={page.canGoBack}
        canGoForward={page.canGoForward}
        onGoBack={api.back}
        onGoForward={api.forward}
      />
    </>
  );
});

/**
 * The part of a page that sharing needs. `ShareButton` can therefore be used without a full
 * `NavigateState`.
 */
type PageLink = Pick<NavigateState, 'title' | 'url'>;

interface ShareButtonProps {
  page?: PageLink;
  onShare?: (page: PageLink) => void;
}

export const ShareButton = ({ page, onShare }: ShareButtonProps) => (
  <ContextMenuOption
    icon={<ShareNetwork size={20} />}
    label={texts.share}
    onPress={() => {
      // Without a page, or with an empty URL, a press does nothing: `onShare` isn't called either,
      // so the menu stays open.
      if (!page?.url) return;
      const { title, url } = page;
      onShare?.({ title, url });
      // Title and URL were read at the press, so a later navigation can't change what is shared. A
      // rejected share is logged and not shown to the user.
      requestInteractions(() =>
        share.sendText(url, title).catch(error => Log.error('ShareButton', error)),
      );
    }}
  />
);

interface DisconnectButtonProps {
  page?: Pick<NavigateState, 'url'>;
  onDisconnect?: () => void;
}

/** Ends the page's session with the wallet. Renders nothing if there is none, or if the user can't end it. */
export function DisconnectButton({ page, onDisconnect }: DisconnectButtonProps) {
  // Must stay above the early return, since hooks have to run in the same order on each render. It
  // also runs while `page` is undefined.
  const session = usePageSession(page?.url);
  if (!session || session.isWhitelisted) return null;
  return (
    <ContextMenuOption
      icon={<Power size={20} color="icon-critical" />}
      label={texts.disconnect}
      color="text-critical"
      onPress={() => {
        // The menu closes without waiting for the deletion. The handler holds `session` from its
        // render, so the id remains available after the button is gone. A failure is only logged.
        onDisconnect?.();
        sessionsManager
          .deleteSession(session.id)
          .catch(error => Log.error('DisconnectButton', error));
      }}
    />
  );
}

interface NavigatorProps {
  canGoBack?: boolean;
  canGoForward?: boolean;
  onGoBack: () => void;
  onGoForward: () => void;
}

/**
 * A missing flag counts as `false`, which disables the button and greys its icon. Both flags come
 * from the page's state, so the buttons change as the user moves through the history with the menu
 * still open. For example, on the first page of a tab `canGoBack` is false and the back button
 * can't be pressed.
 */
const SpotlightContextMenuNavigator = ({
  canGoBack = false,
  canGoForward = false,
  onGoBack,
  onGoForward,
}: NavigatorProps) => (
  <View
    flexDirection="row"
    gap="16"
    px="16"
    pt="12"
    pb="16"
    borderTopWidth={1}
    borderColor="border-default"
  >
    <Button
      variant="subtle"
      $iconOnly={{ size: 45 }}
      accessibilityLabel={texts.back}
      disabled={!canGoBack}
      onPress={onGoBack}
    >
      <CaretLeft size={20} color={canGoBack ? 'icon-default' : 'icon-disable'} />
    </Button>
    <Button
      variant="subtle"
      $iconOnly={{ size: 45 }}
      accessibilityLabel={texts.forward}
      disabled={!canGoForward}
      onPress={onGoForward}
    >
      <CaretRight size={20} color={canGoForward ? 'icon-default' : 'icon-disable'} />
    </Button>
  </View>
);
