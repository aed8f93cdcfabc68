import { FAVICON_URL, SEARCH_URL } from 'app/core/config/buildConfig';
import { readTypedUrl } from 'app/core/links/readTypedUrl';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';

/** With "//", and with a dot in what follows, unless that is this machine. */
const URL_FORM = /^(?:\w+:)?\/\/(?:localhost[:?\d]*(?:[^\s:?\d]\S*)?|[^\s.]+\.\S{2,})$/;

export const validate = (value: unknown): value is string =>
  typeof value === 'string' && URL_FORM.test(value);

/** Addresses are stored: one that a page has filled with data would crowd out what else is. */
export const LONGEST_ADDRESS = 8192;

/** Whether a tab may open this. */
export const isPageAddress = (url: string): boolean =>
  isValidHttpUrl(url) && url.length <= LONGEST_ADDRESS;

/**
 * The key under which a site is remembered; never an address to open. "www." goes only where a host or a
 * part of the path begins: neither "bawww.nk.example" nor "bank.www.example" is "bank.example".
 */
export const standardizedUri = (text = ''): string =>
  text
    .trim()
    .replace(/(^|\/)www\./, '$1')
    .replace(/\/$/, '');

/** The host that answers, without a leading "www." and a dot at its end. */
export function extractHostName(url: string, fallback = standardizedUri(url)): string {
  return URL.parse(url.trim())?.hostname.replace(/^www\.(?=.+\.)|\.$/g, '') || fallback;
}

/** What servers may know of an address: the rest of it, or a name before the host, may sign somebody in. */
export function toPublicAddress(url: string): string {
  const { origin, pathname } = URL.parse(url) ?? {};
  return origin ? `${origin}${pathname}` : '';
}

/** Half a character, as a cut text may end in, can't stand in an address. */
export const builtSearchUri = (text: string): string =>
  `${SEARCH_URL}/search?q=${encodeURIComponent(text.replace(/[\ud800-\udfff]/gu, ''))}`;

export const buildFaviconUri = (hostName: string): string =>
  `${FAVICON_URL}/s2/favicons?domain=${encodeURIComponent(hostName)}&sz=48`;

const RESULTS = standardizedUri(builtSearchUri(''));

/**
 * Whether the search service itself shows results there: for those the title stands in the bar, not the
 * host. Its other pages and subdomains may show what anybody has written.
 */
export const isSearchQuery = (url = ''): boolean => standardizedUri(url).startsWith(RESULTS);

/** What the address bar opens for a text: the address that it is, or a search for it. */
export function handleSubmitUri(text: string): string {
  const address = readTypedUrl(text);
  if (/^https?:\/\//i.test(address) && isValidHttpUrl(address)) return address;
  return isBareAddress(address) ? `https://${address}` : builtSearchUri(text.trim());
}

const LONGEST_QUERY = 40;

/**
 * What suggestions are asked for: of an address its host only. Nothing for a text that is longer than names
 * are: it may be a phrase or a key that was pasted here by mistake.
 */
export function toSuggestionQuery(text: string): string | undefined {
  const url = handleSubmitUri(text);
  const query = isSearchQuery(url) ? text : extractHostName(url);
  return query.length > LONGEST_QUERY ? undefined : query;
}

function isBareAddress(text: string): boolean {
  const url = `https://${text}`;
  const parsed = validate(url) && URL.parse(url);
  // "bank.example@b.example" would open b.example.
  if (!parsed || parsed.username) return false;
  // "9.5/10" has the host 9.0.0.5.
  if (/^[\d.]+$/.test(parsed.hostname)) return text.startsWith(parsed.hostname);
  // "ftp://a.example" has the host "ftp" now.
  return /^([\w-]+\.)+[\w-]{2,}\.?$|^localhost$/.test(parsed.hostname);
}
