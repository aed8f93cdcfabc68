import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, View } from 'app/design-system';
import { Trash } from 'app/design-system/icons/Trash';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { EdgeScrollView } from 'app/design-system/list/EdgeScroll';
import { ReorderList } from 'app/design-system/list/ReorderList';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useLayoutEffect, useState } from 'react';
import { FlatList } from 'react-native';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { browserActions } from '../../state/browserSlice';
import { browserTracking } from '../../state/browserTracking';
import { BOOKMARK_HEIGHT, BookmarkRow } from '../sites/BookmarkRow';
import { ListEmptyComponent } from '../sites/ListEmptyComponent';
import { useOpenSite } from '../sites/useOpenSite';
import { useAccountBookmarks } from '../sites/useSites';

const texts = appLabels.browserBookmarks;

const SPACES = { paddingTop: 16, paddingHorizontal: 20, paddingBottom: 75 };

const toId = ({ id }: WebMetadata) => id;

/** All bookmarks of the account, to be opened, put in order and removed. */
export function BrowserBookmarks() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const account = useOwnerAddress();
  const sites = useAccountBookmarks();
  const open = useOpenSite('above');
  const [isEditing, setEditing] = useState(false);
  useEffect(() => browserTracking.accessPageBookmarks(), []);

  const isEmpty = sites.length === 0;
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isEmpty ? null : (
          <Button variant="plain-no-padding" onPress={() => setEditing(!isEditing)}>
            {isEditing ? commonLabel.done : commonLabel.edit}
          </Button>
        ),
    });
  }, [navigation, isEmpty, isEditing]);

  if (isEditing && !isEmpty) {
    return (
      <EdgeScrollView contentContainerStyle={SPACES}>
        <ReorderList
          separated
          pointsToGrip
          items={sites}
          toId={toId}
          toLabel={({ name, hostName }) => name || hostName}
          rowHeight={BOOKMARK_HEIGHT}
          renderRow={site => <EditedBookmark site={site} />}
          onReorder={data => dispatch(browserActions.rearrangeBookmarks({ account, data }))}
        />
      </EdgeScrollView>
    );
  }
  return (
    <FlatList
      data={sites}
      keyExtractor={toId}
      contentContainerStyle={SPACES}
      ItemSeparatorComponent={Separator}
      ListEmptyComponent={
        <ListEmptyComponent title={texts.empty.title} description={texts.empty.description} />
      }
      renderItem={({ item }) => (
        <BookmarkRow
          site={item}
          onPress={() => {
            browserTracking.clickBookmarkSiteOnBrowser(item.url);
            open(item);
          }}
        />
      )}
    />
  );
}

const Separator = () => <View height={1} backgroundColor="border-default" />;

const EditedBookmark = ({ site }: { site: WebMetadata }) => (
  <View flexDirection="row" alignItems="center">
    <StyledTouchableOpacity
      width={44}
      height={44}
      // Its icon begins where the row does.
      style={{ marginLeft: -14 }}
      hitSlop={0}
      alignItems="center"
      justifyContent="center"
      accessibilityLabel={`Remove ${site.name || site.hostName}`}
      onPress={() => Browser.unmark(site.id)}
    >
      <Trash size={16} color="icon-critical" />
    </StyledTouchableOpacity>
    <View flex={1}>
      <BookmarkRow site={site} />
    </View>
  </View>
);
