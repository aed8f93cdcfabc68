import type { WebMetadata } from '../../rules/siteRecords';
import { useMetadataWrapper } from './useSites';
import { WebSignificantItem } from './WebSignificantItem';

/** With the line that parts it from the next. */
export const BOOKMARK_HEIGHT = 72;

/** Without `onPress` the row only shows the site. */
export function BookmarkRow({ site, onPress }: { site: WebMetadata; onPress?: () => void }) {
  const { name, logoUrl } = useMetadataWrapper(site);
  return (
    <WebSignificantItem
      height={BOOKMARK_HEIGHT - 1}
      icon={logoUrl}
      title={name}
      subTitle={site.hostName}
      verifyLevel={site.verifiedLevel}
      activeOpacity={0.8}
      disabled={!onPress}
      onPress={onPress}
    />
  );
}
