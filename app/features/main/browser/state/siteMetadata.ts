import { selectAllDApps } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import type { WebMetadata } from '../rules/siteRecords';
import { buildFaviconUri, extractHostName, standardizedUri } from '../rules/uris';
import { browserSelectors } from './browserSlice';

/** The metadata that the site at this URL has posted, with an icon. */
export const getSiteMetadata = (url: string): WebMetadata | undefined =>
  retryFavicon(store.getState().browser.metadata.entities[standardizedUri(url)]);

/**
 * Finds an icon for a site without one: from another page of the same host, from a known dApp there, or from the icon
 * service.
 */
export function retryFavicon<Site extends Pick<WebMetadata, 'url' | 'logoUrl'> | undefined>(
  site: Site,
): Site {
  const host = site && extractHostName(site.url, '');
  if (!host || site.logoUrl !== undefined) return site;
  const { app, browser } = store.getState();
  const page = browserSelectors.metadata
    .selectAll(browser.metadata)
    .find(({ hostName, logoUrl }) => logoUrl && hostName === host);
  const dapp = selectAllDApps(app.quickAccessDApps).find(
    ({ url }) => extractHostName(url) === host,
  );
  return { ...site, logoUrl: page?.logoUrl ?? (dapp ? dapp.icon : buildFaviconUri(host)) };
}
