import { BLOCKED_HOSTNAMES } from 'app/core/app/commonConfig';
import { CHALLENGE_URL, DISCOVERY_URL } from 'app/core/config/buildConfig';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';
import { readHost } from 'kits/dapp';
import { standardizedUri } from './uris';

const toPage = (path: string) => `${DISCOVERY_URL}/views/${path}?app=mobile`;

/** The maker's pages that live inside the app. */
export const ownPages = {
  discovery: toPage('discovery'),
  quests: toPage('bounties'),
  myQuests: toPage('bounties/my-quests'),
  myRewards: toPage('bounties/my-rewards'),
};

/** Those of one thing. An id is one segment of the path, whatever it holds. */
const findPage = (folder: string) => (id: string) =>
  /^\.{0,2}$/.test(id) ? undefined : toPage(`${folder}/${encodeURIComponent(id)}`);

export const findProductPage = findPage('discovery/products');
export const findWidgetPage = findPage('discovery/widgets');
export const findQuestPage = findPage('bounties');

const OWN_ORIGIN = new URL(DISCOVERY_URL).origin;

/** The address that a route brings along, if it is one of the maker's. Other sites open in the browser. */
export const readOwnUrl = (url = ''): string | undefined =>
  URL.parse(url)?.origin === OWN_ORIGIN ? url : undefined;

const CHALLENGE_HOST = readHost(CHALLENGE_URL);
const EMPTY_PAGES = ['about:blank', 'about:srcdoc'];

/** What becomes of a link in one of these pages: only the page itself loads there. */
export function judgeLink(url: string, pageUrl: string): 'load' | 'refuse' | 'open' {
  if (standardizedUri(url) === standardizedUri(pageUrl)) return 'load';
  const host = readHost(url);
  if (BLOCKED_HOSTNAMES.includes(host)) return 'refuse';
  if ((host !== '' && host === CHALLENGE_HOST) || EMPTY_PAGES.includes(url)) return 'load';
  return isValidHttpUrl(url) ? 'open' : 'refuse';
}
