/*
 * Renders a bookmark as a row of fixed height, with a missing name or logo filled in from the
 * site's own metadata.
 */
import type { WebMetadata } from '../../rules/siteRecords';
import { useMetadataWrapper } from './useSites';
import { WebSignificantItem, type WebSignificantItemProps } from './WebSignificantItem';

/** Includes the line between this row and the next. */
export const BOOKMARK_HEIGHT = 72;

/**
 * The row takes 71 of the 72 and leaves 1 for the line. `props` come last, so a caller can replace
 * any of these values.
 */
export function BookmarkRow({ site, ...props }: WebSignificantItemProps & { site: WebMetadata }) {
  const { name, logoUrl } = useMetadataWrapper(site);
  return (
    <WebSignificantItem
      height={BOOKMARK_HEIGHT - 1}
      icon={logoUrl}
      title={name}
      subTitle={site.hostName}
      verifyLevel={site.verifiedLevel}
      activeOpacity={0.8}
      {...props}
    />
  );
}
