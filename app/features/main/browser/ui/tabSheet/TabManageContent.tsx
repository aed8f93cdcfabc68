import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { View } from 'app/design-system';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { usePages } from 'app/design-system/tabs/usePages';
import { useSettled } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { browserActions } from '../../state/browserSlice';
import { browserTracking } from '../../state/browserTracking';
import { TabBookmarkList } from './TabBookmarkList';
import { TabContentBar } from './TabContentBar';
import { TabList } from './TabList';
import { TabSheetRecents } from './TabSheetRecents';
import { InFrontContext } from './usePageFocus';

/** Hides a page from screen readers, and in browsers from the Tab key. */
const OUT_OF_SIGHT = { 'aria-hidden': true, inert: true };

/**
 * Three pages beside each other: the open tabs, the recent sites and the bookmarks. The sheet opens on the page that
 * was selected last.
 */
export function TabManageContent({ onRequestClose }: { onRequestClose: () => void }) {
  const dispatch = useAppDispatch();
  const width = useScreenWidth();
  const initialIndex = useAppSelector(state => state.browser.tabContentActiveIndex);
  const { index, goTo, listProps } = usePages({
    initialIndex,
    width,
    onChangeIndex: next => {
      dispatch(browserActions.setTabContentActiveIndex(next));
      if (next === 1) browserTracking.clickRecentIconOnTabManagement();
    },
  });
  usePageTracking(index);
  // The hidden pages are rendered only after the sheet has opened. They must be there before the user swipes to them.
  const isSettled = useSettled();

  const pages = [TabList, TabSheetRecents, TabBookmarkList];
  return (
    <View flex={1} pt="16">
      <TabContentBar index={index} onChangeIndex={goTo} />
      <ScrollView
        {...listProps}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        style={{ marginTop: 16 }}
      >
        {pages.map((Page, position) => (
          <View key={position} flex={1} width={width} {...(position !== index && OUT_OF_SIGHT)}>
            {(isSettled || position === index) && (
              <InFrontContext value={position === index}>
                <Page onRequestClose={onRequestClose} />
              </InFrontContext>
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

function usePageTracking(index: number): void {
  useEffect(() => {
    if (index === 0) browserTracking.accessPageTabManagement();
    if (index === 1) browserTracking.accessPageRecentsOnTabManagement();
  }, [index]);

  // Tracked only once each time that the sheet is opened, however often the user returns to the bookmarks.
  const [wereBookmarksSeen, setBookmarksSeen] = useState(false);
  if (index === 2 && !wereBookmarksSeen) setBookmarksSeen(true);
  useEffect(() => {
    if (wereBookmarksSeen) browserTracking.accessPageBookmarksOnTabManagement();
  }, [wereBookmarksSeen]);
}
