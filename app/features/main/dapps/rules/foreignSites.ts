import type { SiteMetadata } from 'app/connections/siteScanApi';
import { quote, toLine } from 'app/core/untrustedTexts/untrustedTexts';
import { isSameHost, readHost, type readSignIn } from 'kits/dapp';

// Finds the sites that a message names, other than the one that requests the signature.

/**
 * The host of the requesting site. Empty if nothing proves that the request comes from there: then every site in the
 * message counts as another one.
 */
const readAsker = ({ url, isClaimed }: SiteMetadata): string => (isClaimed ? '' : readHost(url));

/**
 * The first line of a sign-in message (EIP-4361). This line alone marks a sign-in, because some sites accept the other
 * lines in another form.
 */
const SIGN_IN = /^(?:[^\s:/]+:\/\/)?(\S+) wants you to sign in with your Ethereum account:/;
const LONGEST_HOST = 253;

/** The site that a message signs the user in to, unless it is the requesting site. */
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

/** The fields that name the site of a sign-in, and how to read their host. */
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
