import { BLOCKED_HOSTNAMES } from 'app/core/app/commonConfig';
import { CHALLENGE_URL, DISCOVERY_URL } from 'app/core/config/buildConfig';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';
import { readHost } from 'kits/dapp';
import { standardizedUri } from './uris';

const toPage = (path: string) => `${DISCOVERY_URL}/views/${path}?app=mobile`;

/** Kestrel's own web pages, which the app shows in tabs and on screens of their own. */
export const firstPartyPages = {
  discovery: toPage('discovery'),
  quests: toPage('bounties'),
  myQuests: toPage('bounties/my-quests'),
  myRewards: toPage('bounties/my-rewards'),
};

/** Finds the page of a single item by its id. The id is encoded, so it can't lead to another page. */
const findPage = (folder: string) => (id: string) =>
  /^\.{0,2}$/.test(id) ? undefined : toPage(`${folder}/${encodeURIComponent(id)}`);

export const findProductPage = findPage('discovery/products');
export const findWidgetPage = findPage('discovery/widgets');
export const findQuestPage = findPage('bounties');

const FIRST_PARTY_ORIGIN = new URL(DISCOVERY_URL).origin;

/** The URL from a route's parameters if it is first-party, or `undefined`: these screens show no other sites. */
export const readFirstPartyUrl = (url = ''): string | undefined =>
  URL.parse(url)?.origin === FIRST_PARTY_ORIGIN ? url : undefined;

const CHALLENGE_HOST = readHost(CHALLENGE_URL);
const EMPTY_PAGES = ['about:blank', 'about:srcdoc'];

/**
 * Decides whether a first-party page may load a link. Besides the page itself, only challenges and empty frames load
 * there. "open" shows the link in the little browser.
 */
export function toLinkAction(url: string, pageUrl: string): 'load' | 'refuse' | 'open' {
  if (standardizedUri(url) === standardizedUri(pageUrl)) return 'load';
  const host = readHost(url);
  if (BLOCKED_HOSTNAMES.includes(host)) return 'refuse';
  if ((host !== '' && host === CHALLENGE_HOST) || EMPTY_PAGES.includes(url)) return 'load';
  return isValidHttpUrl(url) ? 'open' : 'refuse';
}
