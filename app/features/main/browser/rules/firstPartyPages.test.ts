/*
 * Checks the two guards around first-party pages: `toLinkAction`, which sorts links into load,
 * open and refuse, and the functions that build or accept a page's URL.
 */
import { DISCOVERY_URL } from 'app/core/config/buildConfig';
import {
  findProductPage,
  firstPartyPages,
  readFirstPartyUrl,
  toLinkAction,
} from './firstPartyPages';

test.each([
  ['itself', `${firstPartyPages.discovery}/`, 'load'],
  ['another page of the site', firstPartyPages.quests, 'open'],
  ['another site', 'https://falcon.example/', 'open'],
  ['an empty frame', 'about:blank', 'load'],
  ["WalletConnect's Verify service", 'https://verify.walletconnect.org/1', 'refuse'],
  ['a script', 'javascript:alert(1)', 'refuse'],
  ['an app', 'tg://join', 'refuse'],
])('what a first-party page does with a link to %s', (_what, url, expected) => {
  expect(toLinkAction(url, firstPartyPages.discovery)).toBe(expected);
});

test("an id can't lead to another page, and only first-party URLs are accepted", () => {
  expect(findProductPage('4/../../2?a')).toBe(
    `${DISCOVERY_URL}/views/discovery/products/4%2F..%2F..%2F2%3Fa?app=mobile`,
  );
  // Encoding leaves dots as they are, so this id has to be turned down as a whole.
  expect(findProductPage('..')).toBeUndefined();
  expect(readFirstPartyUrl(firstPartyPages.quests)).toBe(firstPartyPages.quests);
  // Begins with the full first-party URL, so a check by prefix would accept it. Its origin
  // differs.
  expect(readFirstPartyUrl(`${DISCOVERY_URL}.thief.example/`)).toBeUndefined();
  expect(readFirstPartyUrl('https://thief.example/')).toBeUndefined();
});
