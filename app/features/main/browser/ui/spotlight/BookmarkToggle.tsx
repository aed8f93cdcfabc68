/*
 * Shows whether a page is bookmarked and switches that with a press, as a menu line or as a round
 * button. The mark and the page's metadata both come from the store, looked up by the page's URL.
 * A press changes the bookmarks first, then tells the caller, and then asks the surrounding menu
 * to close.
 */
import { BookmarkSimple } from 'app/design-system/icons/BookmarkSimple';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { useIsBookmarkMarked, useWebMetadata } from '../sites/useSites';
import { ContextMenuOption } from './ContextMenuOption';

const texts = appLabels.browserMenu;

interface BookmarkToggleProps {
  /** The page's URL. */
  id: string;
  /** Whether to render a line of the menu. By default, it is a round button. */
  label?: boolean;
  disabled?: boolean;
  /**
   * Called after a bookmark was added or removed, but not after the warning.
   */
  requestClose?: () => void;
  onBookmark?: (site: WebMetadata) => void;
  onUndoBookmark?: (site: WebMetadata) => void;
}

/** Puts a page among the account's bookmarks, or takes it out. */
export function BookmarkToggle({
  id,
  label = false,
  disabled,
  requestClose,
  onBookmark,
  onUndoBookmark,
}: BookmarkToggleProps) {
  const isMarked = useIsBookmarkMarked(id);
  const site = useWebMetadata(id);

  function toggle(): void {
    // Removing needs only the URL, so it also works for a page without metadata. The callback is
    // then skipped, because there is no site to pass to it.
    if (isMarked) {
      Browser.unmark(id);
      if (site) onUndoBookmark?.(site);
    } else if (site) {
      // The stored copy gets the source "browser", so `useOpenSite` opens its URL directly instead
      // of going through the discovery details. The callback gets the site as it was.
      Browser.mark({ ...site, source: 'browser' });
      onBookmark?.(site);
    } else {
      // A new bookmark is made from the page's metadata, so without any there is nothing to store.
      // Returning here keeps the menu open.
      Toast.arise({ content: texts.cannotBookmark, intent: 'warning' });
      return;
    }
    requestClose?.();
  }

  const weight = isMarked ? 'fill' : 'regular';
  const name = isMarked ? texts.undoBookmark : texts.bookmark;
  if (label) {
    return (
      <ContextMenuOption
        icon={<BookmarkSimple size={20} weight={weight} />}
        label={name}
        onPress={toggle}
      />
    );
  }
  return (
    <StyledTouchableOpacity
      width={28}
      height={28}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      backgroundColor="surface-neutral-subdued"
      opacity={disabled ? 0.4 : 1}
      disabled={disabled}
      accessibilityLabel={name}
      onPress={toggle}
    >
      <BookmarkSimple size={16} weight={weight} />
    </StyledTouchableOpacity>
  );
}
