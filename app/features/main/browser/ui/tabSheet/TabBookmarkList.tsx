import { BottomSheet, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { memo } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { browserTracking } from '../../state/browserTracking';
import { ListEmptyComponent } from '../sites/ListEmptyComponent';
import { useAccountBookmarks, useMetadataWrapper } from '../sites/useSites';
import { WebSignificantItem } from '../sites/WebSignificantItem';
import { usePageFocus } from './usePageFocus';

const { empty } = appLabels.browserBookmarks;
const ROW_HEIGHT = 72;
const LINE = 1;

interface TabBookmarkListProps {
  onRequestClose: () => void;
}

/** The account's bookmarks, in the order that it has given them. */
export const TabBookmarkList = memo(function TabBookmarkList({
  onRequestClose,
}: TabBookmarkListProps) {
  return (
    <BottomSheet.FlatList
      focusHook={usePageFocus}
      data={useAccountBookmarks()}
      keyExtractor={({ id }: WebMetadata) => id}
      getItemLayout={(_data: unknown, index: number) => ({
        length: ROW_HEIGHT,
        offset: (ROW_HEIGHT + LINE) * index,
        index,
      })}
      windowSize={3}
      contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 12 }}
      ItemSeparatorComponent={Separator}
      ListEmptyComponent={
        <ListEmptyComponent title={empty.title} description={empty.description} />
      }
      renderItem={({ item }: { item: WebMetadata }) => (
        <Bookmark site={item} onRequestClose={onRequestClose} />
      )}
    />
  );
});

const Separator = () => <View height={LINE} backgroundColor="border-default" />;

function Bookmark({ site, onRequestClose }: TabBookmarkListProps & { site: WebMetadata }) {
  const { url, name, logoUrl, hostName, verifiedLevel } = useMetadataWrapper(site);
  const open = () => {
    onRequestClose();
    browserTracking.clickBookmarkSiteOnBrowser(url);
    Browser.openInNewTab(url, { reactiveIfExist: true });
  };
  return (
    <WebSignificantItem
      height={ROW_HEIGHT}
      uri={url}
      icon={logoUrl}
      title={name}
      subTitle={hostName}
      verifyLevel={verifiedLevel}
      onPress={open}
    />
  );
}
