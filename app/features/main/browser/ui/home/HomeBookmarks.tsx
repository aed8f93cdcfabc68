/*
 * Shows the account's first bookmarks in a grid of at most two rows, or a hint if there are none.
 * The window's width decides the number of columns, and that in turn decides how many bookmarks
 * are requested. Each tile looks up its own name, logo and verification level, and opens its site
 * when pressed. The remaining bookmarks are on a screen of their own, behind the link in the
 * title.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { memo } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';
import { browserTracking } from '../../state/browserTracking';
import { Favicon } from '../sites/Favicon';
import { useOpenSite } from '../sites/useOpenSite';
import { useAccountBookmarks, useMetadataWrapper } from '../sites/useSites';
import { VerifiedLevelIcon } from '../sites/VerifiedLevelIcon';
import { HomeSectionTitle } from './HomeSectionTitle';

const texts = appLabels.browserHome.bookmarks;

/**
 * The grid's horizontal padding of 20 on both sides; the two must change together.
 */
const MARGINS = 40;
const LEAST_TILE = 84;
const ROWS = 2;

/** The first bookmarks, as tiles. */
export function HomeBookmarks() {
  const navigation = useCompositedMainNavigation();
  const width = useWindowDimensions().width - MARGINS;
  // At most four columns, and fewer if four would make a tile narrower than 84. A window of 390
  // leaves 350, and 350 / 87.5 gives 4. A window of 375 leaves 335, a quarter of which is only
  // 83.75, so 335 / 84 = 3.98 is rounded down to 3.
  const columns = Math.floor(width / Math.max(LEAST_TILE, width / 4));
  // Just enough to fill the rows: 8 sites with four columns, 6 with three. The tiles then share
  // the full width, so 335 with three columns makes each about 111.7 wide.
  const sites = useAccountBookmarks(ROWS * columns);
  const viewAll = () => {
    browserTracking.clickViewAllBookmarksOnBrowser();
    navigation.navigate('BrowserBookmarks');
  };
  return (
    <View>
      <HomeSectionTitle onViewAllPress={sites.length > 0 ? viewAll : undefined}>
        {texts.title}
      </HomeSectionTitle>
      {sites.length > 0 ? (
        <View flexDirection="row" flexWrap="wrap" px="20" style={{ rowGap: 16 }}>
          {sites.map(site => (
            <BookmarkTile key={site.id} site={site} width={width / columns} />
          ))}
        </View>
      ) : (
        <Text variant="body-s" color="text-subdued" px="20">
          {/* No line break on narrow screens: the text before it would wrap too. */}
          {columns < 4 ? texts.empty.replace('\n', ' ') : texts.empty}
        </Text>
      )}
    </View>
  );
}

interface BookmarkTileProps {
  site: WebMetadata;
  width: number;
}

/**
 * Memoized, so a tile renders again for a new `site` object, a new width or a change in its own
 * hooks, not merely because the grid did.
 */
const BookmarkTile = memo(function BookmarkTile({ site, width }: BookmarkTileProps) {
  const { name, logoUrl, verifiedLevel } = useMetadataWrapper(site);
  const open = useOpenSite();
  return (
    <BouncingPressable
      containerProps={{ width }}
      alignItems="center"
      px="4"
      onPress={() => {
        browserTracking.clickBookmarkSiteOnBrowser(site.url);
        open(site);
      }}
    >
      <View>
        <Favicon uri={logoUrl} />
        <VerifiedLevelIcon
          verifiedLevel={verifiedLevel}
          hasBorder
          size={18}
          position="absolute"
          top={-4}
          right={-4}
        />
      </View>
      <Text variant="body-xs" textAlign="center" numberOfLines={1} mt="8" maxWidth="100%">
        {name}
      </Text>
    </BouncingPressable>
  );
});
