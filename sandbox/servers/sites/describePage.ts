/*
 * Fills the placeholders of a site's page from its entry in `SITES`, or from defaults for a host
 * that isn't listed. One list of links serves both the menu and the lookup of the open page's name
 * and title.
 */
import { toHue } from '../images.ts';
import { escapeMarkup } from '../pages.ts';
import { type Site, toPagePath } from './sites.ts';

/** The texts of a site's page, by their placeholders in `pages/`. */
export function describePage(name: string, path: string, site?: Site): Record<string, string> {
  const title = site?.title ?? `${name.charAt(0).toUpperCase()}${name.slice(1)}`;
  const links = [
    { path: '/', name: title, title: site?.pageTitle ?? title },
    ...(site?.pages ?? ['Second page']).map(page => ({
      path: toPagePath(page),
      name: page,
      title: site?.pageTitle ?? `${page} · ${title}`,
    })),
  ];
  // The home page is first in the list, so a path that no page has, such as `/nothing`, gets the
  // home page's name and title.
  const page = links.find(link => link.path === path) ?? links[0];
  return {
    SITE_NAME: escapeMarkup(title),
    SITE_HUE: `${toHue(site?.icon ?? name)}`,
    SITE_KIND: site?.isOnePage ? 'one-page' : '',
    SITE_ICON: site?.icon === '' ? '' : '<link rel="icon" href="/icon.svg">',
    PAGE_NAME: escapeMarkup(page?.name ?? ''),
    PAGE_TITLE: escapeMarkup(page?.title ?? ''),
    PAGE_LINKS: links
      .map(link => `<a href="${link.path}" title="${escapeMarkup(link.title)}">${link.name}</a>`)
      .join(' '),
    PAGE_TEXT: `<p>${site?.text ?? 'A site of the sandbox.'}</p>`.repeat(site?.length ?? 1),
  };
}
