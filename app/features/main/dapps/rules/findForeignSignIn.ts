import type { SiteMetadata } from 'app/connections/siteScanApi';
import { quote, toLine } from 'app/core/strangers/strangerTexts';
import { isSameHost, readHost } from 'kits/dapp';

/** What follows may have a form that only some sites take. */
const SIGN_IN =
  /^(?:[a-z][a-z\d+.-]*:\/\/)?(\S+) wants you to sign in with your Ethereum account:/i;
const LONGEST_HOST = 253;

/** Where a message signs its signer in, unless that is the very site that asks. */
export function findForeignSignIn(
  message: string,
  { url, isClaimed }: SiteMetadata,
): { host: string; isElsewhere: boolean } | undefined {
  const domain = SIGN_IN.exec(message)?.[1];
  if (!domain) return undefined;
  const host = readHost(`https://${domain}`);
  const asker = isClaimed ? '' : readHost(url);
  if (isSameHost(host, asker)) return undefined;
  return { host: toLine(host, LONGEST_HOST) || quote(domain), isElsewhere: asker !== '' };
}
