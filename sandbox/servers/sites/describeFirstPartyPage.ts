/*
 * Builds the title and links of the discovery and quest pages that `answerSite` serves for the
 * site `brindle`. `findPage` picks a page by its path, and `describeFirstPartyPage` turns the
 * result into escaped markup. `answerSite` spreads these texts after those of `describePage`, so
 * they replace its `PAGE_TITLE` and `PAGE_LINKS`.
 */
import { escapeMarkup } from '../pages.ts';
import { SITES, toSiteUrl } from './sites.ts';

const QUESTS = ['Follow the flock', 'First swap', 'Seven mornings'];

interface FirstPartyPage {
  title: string;
  links: [text: string, href: string][];
}

/** The texts of the first-party pages, which the wallet shows in tabs and screens of their own. */
export function describeFirstPartyPage(path: string, origin: string): Record<string, string> {
  const { title, links } = findPage(path, origin);
  return {
    PAGE_TITLE: escapeMarkup(title),
    PAGE_LINKS: links
      .map(([text, href]) => `<li><a href="${escapeMarkup(href)}">${escapeMarkup(text)}</a>`)
      .join(''),
  };
}

function findPage(path: string, origin: string): FirstPartyPage {
  // Skips the empty part before the first slash and `views`: `/views/discovery/products/owls`
  // gives `discovery`, `products` and `owls`.
  const [, , place, kind = '', id = ''] = path.split('/');
  const product = SITES.find(({ name }) => name === decodeURIComponent(id));
  if (place === 'discovery') {
    if (kind === 'products') {
      return {
        title: product?.title ?? 'Unknown product',
        links: product ? [['Open the site', toSiteUrl(origin, product.name)]] : [],
      };
    }
    return {
      title: kind === 'widgets' ? `List ${decodeURIComponent(id)}` : 'Discovery center',
      links: SITES.slice(0, 6).map(({ name, title }) => [
        title,
        `/views/discovery/products/${name}?app=mobile`,
      ]),
    };
  }
  if (kind === 'my-quests') return { title: 'My quests', links: [] };
  if (kind === 'my-rewards') return { title: 'My rewards', links: [] };
  // Quest numbers in paths start at 1: `2` reads `QUESTS[1]`, "First swap". A number outside the
  // list, such as `9`, gives "Quest 9".
  if (kind)
    return { title: QUESTS[Number(kind) - 1] ?? `Quest ${decodeURIComponent(kind)}`, links: [] };
  return {
    title: 'Quests',
    links: QUESTS.map((quest, index) => [quest, `/views/bounties/${index + 1}?app=mobile`]),
  };
}
