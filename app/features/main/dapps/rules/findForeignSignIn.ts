import { hexToBytes } from '@noble/hashes/utils.js';
import type { SiteMetadata } from 'app/connections/siteScanApi';
import { quote, toLine } from 'app/core/strangers/strangerTexts';
import { isBytes, isSameHost, readHost } from 'kits/dapp';

/** What follows may have a form that only some sites take. */
const SIGN_IN = /^(?:[^\s:/]+:\/\/)?(\S+) wants you to sign in with your Ethereum account:/;
const LONGEST_HOST = 253;
/** In bytes: it holds the host and the words after it. */
const BEGINNING = 500;

/** Where a message signs its signer in, unless that is the very site that asks. */
export function findForeignSignIn(
  message: string,
  { url, isClaimed }: SiteMetadata,
): { host: string; isElsewhere: boolean } | undefined {
  const domain = SIGN_IN.exec(readBeginning(message))?.[1];
  if (!domain) return undefined;
  const host = readHost(`https://${domain}`);
  const asker = isClaimed ? '' : readHost(url);
  if (isSameHost(host, asker)) return undefined;
  return { host: toLine(host, LONGEST_HOST) || quote(domain), isElsewhere: asker !== '' };
}

/** One letter that can't be seen makes bytes of a whole text. Some sites take it for a sign-in all the same. */
const readBeginning = (message: string): string =>
  isBytes(message)
    ? new TextDecoder().decode(hexToBytes(message.slice(2, 2 + 2 * BEGINNING)))
    : message;
