import type { SiteMetadata } from 'app/connections/siteScanApi';
import { quote, toLine } from 'app/core/strangers/strangerTexts';
import { isSameHost, readHost, type readSignIn } from 'kits/dapp';

// What a message says of other sites than the one that asks to have it signed.

/** Nothing where nobody vouches for the address: then each site may be another. */
const readAsker = ({ url, isClaimed }: SiteMetadata): string => (isClaimed ? '' : readHost(url));

/** What follows may have a form that only some sites take. */
const SIGN_IN = /^(?:[^\s:/]+:\/\/)?(\S+) wants you to sign in with your Ethereum account:/;
const LONGEST_HOST = 253;

/** Where a message signs its signer in, unless that is the very site that asks. */
export function findForeignSignIn(
  message: string,
  site: SiteMetadata,
): { host: string; isElsewhere: boolean } | undefined {
  const domain = SIGN_IN.exec(message)?.[1];
  if (!domain) return undefined;
  const host = readHost(`https://${domain}`);
  const asker = readAsker(site);
  if (isSameHost(host, asker)) return undefined;
  return { host: toLine(host, LONGEST_HOST) || quote(domain), isElsewhere: asker !== '' };
}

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
