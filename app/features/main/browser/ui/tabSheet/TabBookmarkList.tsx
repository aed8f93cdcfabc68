/*
 * Lists the account's bookmarks in a bottom sheet and opens the pressed one in a tab. The rows
 * come from `useAccountBookmarks`, and an empty list shows a title and a description instead.
 */
import { BottomSheet } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { memo } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { browserTracking } from '../../state/browserTracking';
import { BOOKMARK_HEIGHT, BookmarkRow } from '../sites/BookmarkRow';
import { ListEmptyComponent } from '../sites/ListEmptyComponent';
import { SiteSeparator } from '../sites/siteSections';
import { useAccountBookmarks } from '../sites/useSites';
import { usePageFocus } from './usePageFocus';

const { empty } = appLabels.browserBookmarks;

interface TabBookmarkListProps {
  /**
   * Compared by identity in `memo`, so a new function on each render of the parent would render
   * the list again.
   */
  onRequestClose: () => void;
}

/** The account's bookmarks, in the user's own order. */
export const TabBookmarkList = memo(function TabBookmarkList({
  onRequestClose,
}: TabBookmarkListProps) {
  const open = ({ url }: WebMetadata) => {
    // Asks the sheet to close before the tab is opened, so the sheet is already on its way out
    // when the page comes to the front.
    onRequestClose();
    browserTracking.clickBookmarkSiteOnBrowser(url);
    Browser.openInNewTab(url, { reactiveIfExist: true });
  };
  // `useAccountBookmarks` is called inside the JSX but is still a hook, so this return mustn't
  // become conditional. `usePageFocus` is passed uncalled, for the list to run. Rows have a fixed
  // height, which lets the list compute a position without measuring: the row at index 3 starts at
  // three times `BOOKMARK_HEIGHT`.
  return (
    <BottomSheet.FlatList
      focusHook={usePageFocus}
      data={useAccountBookmarks()}
      keyExtractor={({ id }: WebMetadata) => id}
      getItemLayout={(_sites: unknown, index: number) => ({
        length: BOOKMARK_HEIGHT,
        offset: BOOKMARK_HEIGHT * index,
        index,
      })}
      windowSize={3}
      showsVerticalScrollIndicator={device.isIOS}
      contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 12 }}
      ItemSeparatorComponent={SiteSeparator}
      ListEmptyComponent={
        <ListEmptyComponent title={empty.title} description={empty.description} />
      }
      renderItem={({ item }: { item: WebMetadata }) => (
        <BookmarkRow site={item} onPress={() => open(item)} />
      )}
    />
  );
});
