/*
 * Shows the account's bookmarks in a list with two modes, switched by a button that this screen
 * puts into the navigation header. In the normal mode a press opens the site. In the editing mode
 * rows can be dragged, and each has a button that removes its bookmark. The list itself is not
 * held here: reordering and removal go to the browser's state, and the rows are drawn from what
 * `useAccountBookmarks` returns.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox } from 'app/design-system';
import { Trash } from 'app/design-system/icons/Trash';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { EdgeScrollView } from 'app/design-system/list/EdgeScroll';
import { ReorderList } from 'app/design-system/list/ReorderList';
import { REORDER_INSET } from 'app/design-system/list/ReorderRow';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useLayoutEffect, useState } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';
import { Browser } from '../../state/Browser';
import { browserActions } from '../../state/browserSlice';
import { browserTracking } from '../../state/browserTracking';
import { BOOKMARK_HEIGHT, BookmarkRow } from '../sites/BookmarkRow';
import { ListEmptyComponent } from '../sites/ListEmptyComponent';
import { useOpenSite } from '../sites/useOpenSite';
import { useRemoval } from '../sites/useRemoval';
import { useAccountBookmarks } from '../sites/useSites';

const texts = appLabels.browserBookmarks;

/**
 * The side padding and `REORDER_INSET` add up to 20.
 */
const SPACES = { paddingTop: 16, paddingHorizontal: 20 - REORDER_INSET, paddingBottom: 75 };

/**
 * These two stand outside the component, so the list gets the same functions at each render.
 */
const toId = ({ id }: WebMetadata) => id;
/**
 * An empty name counts as missing too, so the host name takes its place. The remove button's
 * spoken label uses the same rule.
 */
const toLabel = ({ name, hostName }: WebMetadata) => name || hostName;

/** All bookmarks of the account. The user can open, reorder and remove them. */
export function BrowserBookmarks() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const account = useOwnerAddress();
  const sites = useAccountBookmarks();
  const openSite = useOpenSite({ isAbove: true });
  const remove = useRemoval();
  const [isEditing, setEditing] = useState(false);
  useEffect(() => browserTracking.accessPageBookmarks(), []);

  const isEmpty = sites.length === 0;
  // A layout effect sets the header before the screen is painted, so the button doesn't appear
  // late. The handler closes over `isEditing`, which therefore has to be a dependency: with a
  // stale value, each press would set the same mode again. With no bookmarks there is nothing to
  // edit, and the button goes away.
  useLayoutEffect(() => {
    const label = isEditing ? commonLabel.done : commonLabel.edit;
    navigation.setOptions({
      headerRight: () =>
        isEmpty ? null : (
          <Button
            variant="plain-no-padding"
            containerProps={{ group: label }}
            onPress={() => setEditing(!isEditing)}
          >
            {label}
          </Button>
        ),
    });
  }, [navigation, isEmpty, isEditing]);

  const open = (site: WebMetadata) => {
    browserTracking.clickBookmarkSiteOnBrowser(site.url);
    openSite(site);
  };
  // `isEditing` changes several things together: it unlocks the rows, adds the remove button, and
  // replaces opening with `pointToGrip`, so a press can't leave the screen in the middle of
  // editing.
  return (
    <ScreenBox px="0" edges={['bottom']}>
      {isEmpty ? (
        <ListEmptyComponent title={texts.empty.title} description={texts.empty.description} />
      ) : (
        <EdgeScrollView contentContainerStyle={SPACES}>
          <ReorderList
            separated
            isFixed={!isEditing}
            items={sites}
            toId={toId}
            toLabel={toLabel}
            rowHeight={BOOKMARK_HEIGHT}
            renderRow={(site, pointToGrip) => (
              <BookmarkRow
                site={site}
                px="12"
                isButton={!isEditing}
                prefix={
                  isEditing && (
                    <RemoveButton
                      site={site}
                      onPress={() => remove(() => Browser.unmark(site.id))}
                    />
                  )
                }
                onPress={isEditing ? pointToGrip : () => open(site)}
              />
            )}
            onReorder={data => dispatch(browserActions.rearrangeBookmarks({ account, data }))}
          />
        </EdgeScrollView>
      )}
    </ScreenBox>
  );
}

interface RemoveButtonProps {
  site: WebMetadata;
  onPress: () => void;
}

/**
 * A 16-point icon centred in 44 points leaves (44 - 16) / 2 = 14 on each side, hence the margin of
 * -14. Change the three numbers together. The spoken label includes the site, since the buttons
 * would otherwise sound alike.
 */
const RemoveButton = ({ site, onPress }: RemoveButtonProps) => (
  <StyledTouchableOpacity
    width={44}
    height={44}
    // The button is wider than its icon. This aligns the icon with the start of the row.
    style={{ marginLeft: -14 }}
    hitSlop={0}
    alignItems="center"
    justifyContent="center"
    accessibilityLabel={`Remove ${toLabel(site)}`}
    onPress={onPress}
  >
    <Trash size={16} color="icon-critical" />
  </StyledTouchableOpacity>
);
