/*
 * Checks how `judgeLink` sorts the links of a first-party page into load, open and refuse, and
 * that ids and route URLs can't lead away from the first-party site.
 */
import { DISCOVERY_URL } from 'app/core/config/buildConfig';
import { findProductPage, judgeLink, ownPages, readOwnUrl } from './ownPages';

test.each([
  ['itself', `${ownPages.discovery}/`, 'load'],
  ['another page of the site', ownPages.quests, 'open'],
  ['another site', 'https://falcon.example/', 'open'],
  ['an empty frame', 'about:blank', 'load'],
  ["WalletConnect's Verify service", 'https://verify.walletconnect.org/1', 'refuse'],
  ['a script', 'javascript:alert(1)', 'refuse'],
  ['an app', 'tg://join', 'refuse'],
])('what a first-party page does with a link to %s', (_what, url, expected) => {
  expect(judgeLink(url, ownPages.discovery)).toBe(expected);
});

test("an id can't lead to another page, and only first-party URLs are accepted", () => {
  // The slashes and the question mark come out encoded, so the id remains one path segment.
  expect(findProductPage('4/../../2?a')).toBe(
    `${DISCOVERY_URL}/views/discovery/products/4%2F..%2F..%2F2%3Fa?app=mobile`,
  );
  expect(findProductPage('..')).toBeUndefined();
  expect(readOwnUrl(ownPages.quests)).toBe(ownPages.quests);
  // Shares its beginning with the accepted site but belongs to another host.
  expect(readOwnUrl(`${DISCOVERY_URL}.thief.example/`)).toBeUndefined();
  expect(readOwnUrl('https://thief.example/')).toBeUndefined();
});
