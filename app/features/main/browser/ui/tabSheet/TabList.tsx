/*
 * Turns the flat list of tab ids into rows of two and draws a card for each id, in a list that
 * scrolls inside the bottom sheet. The list's items are rows, so it renders and recycles pairs of
 * cards. The ids come from the store with the newest first, which puts the newest tab at the top
 * left.
 */
import { BottomSheet, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { device } from 'app/platform/device';
import { memo, useMemo } from 'react';
import { ListEmptyComponent } from '../sites/ListEmptyComponent';
import { useTabIds } from '../tabs/useTab';
import { TabCard } from './TabCard';
import { usePageFocus } from './usePageFocus';

const { empty } = appLabels.tabSheet.tabs;
const SIDE = 20;
const GAP = 16;

/** The open tabs, two in a row. */
export const TabList = memo(function TabList({ onRequestClose }: { onRequestClose: () => void }) {
  const tabIds = useTabIds();
  // An even index starts a slice of two and an odd one adds nothing, so [a, b, c] becomes [[a, b],
  // [c]]. Without ids there are no rows, and the list shows its empty component.
  const rows = useMemo(
    () => tabIds.flatMap((_, index) => (index % 2 ? [] : [tabIds.slice(index, index + 2)])),
    [tabIds],
  );
  // On a screen 392 wide, a card gets (392 - 40 - 16) / 2 = 168, and its thumbnail a height of 168
  // * 108 / 160 = 113.4.
  const tabWidth = (useScreenWidth() - 2 * SIDE - GAP) / 2;
  return (
    <BottomSheet.FlatList
      focusHook={usePageFocus}
      data={rows}
      // Keyed by position: when a tab is closed, the cards show the next tabs, and none is mounted again.
      keyExtractor={(_row: string[], index: number) => `${index}`}
      initialNumToRender={4}
      windowSize={3}
      showsVerticalScrollIndicator={device.isIOS}
      contentContainerStyle={{ paddingHorizontal: SIDE, paddingBottom: 12 }}
      ListEmptyComponent={
        <ListEmptyComponent title={empty.title} description={empty.description} />
      }
      renderItem={({ item }: { item: string[] }) => (
        <View flexDirection="row" mb="16" style={{ gap: GAP }}>
          {item.map((tabId, column) => (
            <TabCard
              key={column}
              tabId={tabId}
              tabWidth={tabWidth}
              thumbnailHeight={(tabWidth * 108) / 160}
              onRequestClose={onRequestClose}
            />
          ))}
        </View>
      )}
    />
  );
});
