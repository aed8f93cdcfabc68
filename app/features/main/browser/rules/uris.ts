import { FAVICON_URL, SEARCH_URL } from 'app/core/config/buildConfig';
import { readTypedUrl } from 'app/core/links/readTypedUrl';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';

/** Such as "https://a.example" or "//a.example". Only `localhost` needs no dot. */
const URL_FORM = /^(?:\w+:)?\/\/(?:localhost[:?\d]*(?:[^\s:?\d]\S*)?|[^\s.]+\.\S{2,})$/;

export const validate = (value: unknown): value is string =>
  typeof value === 'string' && URL_FORM.test(value);

/** In characters. URLs are stored, so a page that filled its URL with data would crowd out other stored data. */
export const LONGEST_ADDRESS = 8192;

/** Whether a tab may open this URL. */
export const isPageAddress = (url: string): boolean =>
  isValidHttpUrl(url) && url.length <= LONGEST_ADDRESS;

/**
 * The key under which a site is remembered. Never open it as a URL. "www." is removed only at the start of the host or
 * of a part of the path: neither "bawww.nk.example" nor "bank.www.example" is "bank.example".
 */
export const standardizedUri = (text = ''): string =>
  text
    .trim()
    .replace(/(^|\/)www\./, '$1')
    .replace(/\/$/, '');

/** The host of a URL, without a leading "www." and without a dot at its end. */
export function extractHostName(url: string, fallback = standardizedUri(url)): string {
  return URL.parse(url.trim())?.hostname.replace(/^www\.(?=.+\.)|\.$/g, '') || fallback;
}

/**
 * The part of a URL that servers may see. The rest, such as a query or a user name before the host, may sign somebody
 * in.
 */
export function toPublicAddress(url: string): string {
  const { origin, pathname } = URL.parse(url) ?? {};
  return origin ? `${origin}${pathname}` : '';
}

/**
 * The URL of a web search for a text. Removes half surrogate pairs, as at the end of a cut text: they can't be encoded.
 */
export const builtSearchUri = (text: string): string =>
  `${SEARCH_URL}/search?q=${encodeURIComponent(text.replace(/[\ud800-\udfff]/gu, ''))}`;

export const buildFaviconUri = (hostName: string): string =>
  `${FAVICON_URL}/s2/favicons?domain=${encodeURIComponent(hostName)}&sz=48`;

const RESULTS = standardizedUri(builtSearchUri(''));

/**
 * Whether the URL is a result page of the search service. For those, the address bar shows the title, not the host.
 * Other pages and subdomains of the service may show anybody's texts.
 */
export const isSearchQuery = (url = ''): boolean => standardizedUri(url).startsWith(RESULTS);

/**
 * The URL that the address bar opens for a typed text: the text itself if it is a URL or a host, or else a search for
 * it.
 */
export function handleSubmitUri(text: string): string {
  const address = readTypedUrl(text);
  if (/^https?:\/\//i.test(address) && isValidHttpUrl(address)) return address;
  return isBareAddress(address) ? `https://${address}` : builtSearchUri(text.trim());
}

const LONGEST_QUERY = 40;

/**
 * The query for suggestions. For a URL it is only the host. `undefined` for a text longer than any name: it may be a
 * recovery phrase or a key, pasted by mistake.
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
  // "9.5/10" is a search, though URL parsers read the host 9.0.0.5 from it.
  if (/^[\d.]+$/.test(parsed.hostname)) return text.startsWith(parsed.hostname);
  // With "https://" before it, "ftp://a.example" has the host "ftp".
  return /^([\w-]+\.)+[\w-]{2,}\.?$|^localhost$/.test(parsed.hostname);
}
