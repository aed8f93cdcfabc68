import { hexToBytes } from '@noble/hashes/utils.js';
import type { SiteMetadata } from 'app/connections/siteScanApi';
import { quote, toLine } from 'app/core/strangers/strangerTexts';
import { isBytes, isSameHost, readHost, readSignIn, toSite } from 'kits/dapp';

// What a message says of other sites than the one that asks to have it signed.

/** Nothing where nobody vouches for the address: then each site may be another. */
const readAsker = ({ url, isClaimed }: SiteMetadata): string => (isClaimed ? '' : readHost(url));

/** What follows may have a form that only some sites take. */
const SIGN_IN = /^(?:[^\s:/]+:\/\/)?(\S+) wants you to sign in with your Ethereum account:/;
const LONGEST_HOST = 253;
/** In bytes: it holds the host and the words after it. */
const BEGINNING = 500;

/** Where a message signs its signer in, unless that is the very site that asks. */
export function findForeignSignIn(
  message: string,
  site: SiteMetadata,
): { host: string; isElsewhere: boolean } | undefined {
  const domain = SIGN_IN.exec(readBeginning(message))?.[1];
  if (!domain) return undefined;
  const host = readHost(`https://${domain}`);
  const asker = readAsker(site);
  if (isSameHost(host, asker)) return undefined;
  return { host: toLine(host, LONGEST_HOST) || quote(domain), isElsewhere: asker !== '' };
}

/** One letter that can't be seen makes bytes of a whole text. Some sites take it for a sign-in all the same. */
const readBeginning = (message: string): string =>
  isBytes(message)
    ? new TextDecoder().decode(hexToBytes(message.slice(2, 2 + 2 * BEGINNING)))
    : message;

/** The fields that say to whom the account signs in, and how their host is read. */
const WHERE_TO: Record<string, (value: string) => string> = {
  domain: value => readHost(`https://${value}`),
  uri: readHost,
};

/** Which fields of a sign-in message lead to another site. */
export function findForeignFields(
  fields: ReturnType<typeof readSignIn> = [],
  site: SiteMetadata,
): string[] {
  const asker = readAsker(site);
  return fields
    .filter(([name, value]) => WHERE_TO[name] && !isSameHost(WHERE_TO[name](value), asker))
    .map(([name]) => name);
}

/** Accounts have names, too. What is longer is no host, and takes long to read. */
const HOST = /^.{1,190}\.(?!(?:eth|kel)$)\p{L}{2,63}$/u;
/** What follows a host may end as one does: "/terms.html". */
const PATH = /(:\/\/[^\s/]+)\/[!-~]*/g;
/** Of "欢迎访问garden.example" and "garden.example에": some languages set no blank there. */
const WORDS_AROUND = /^[^ -~]+|[^ -~]+$/g;

/** Whether a message names another site at all. Many have a sign-in in words of their own. */
export function namesForeignSite(message: string, site: SiteMetadata): boolean {
  const fields = readSignIn(message);
  if (fields) return findForeignFields(fields, site).length > 0;
  const own = toSite(readAsker(site));
  // A point at the end of a sentence belongs to no name, also where the next one follows at once.
  const words = new Set(
    message.replace(PATH, '$1 ').split(/[^\p{L}\d.-]|\.(?![\p{L}\d])|\.(?=\p{Lu}\p{Ll})/u),
  );
  const isOwn = (word: string) => {
    const named = toSite(readHost(`https://${word}`));
    // The terms of "app.garden.example" often lie at "garden.example".
    return own !== '' && (isWithin(named, own) || isWithin(own, named));
  };
  return [...words].some(
    word => HOST.test(word) && !isOwn(word) && !isOwn(word.replace(WORDS_AROUND, '')),
  );
}

const isWithin = (host: string, site: string): boolean => `.${host}`.endsWith(`.${site}`);
