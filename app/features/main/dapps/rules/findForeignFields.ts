import type { SiteMetadata } from 'app/connections/siteScanApi';
import { isSameHost, readHost, type readSignIn } from 'kits/dapp';

/** The fields that say to whom the account signs in, and how their host is read. */
const WHERE_TO: Record<string, (value: string) => string> = {
  domain: value => readHost(`https://${value}`),
  uri: readHost,
};

/** Which fields of a sign-in message lead to another site than the one that asks, as far as that is known. */
export function findForeignFields(
  fields: ReturnType<typeof readSignIn> = [],
  { url, isClaimed }: SiteMetadata,
): string[] {
  const asker = isClaimed ? '' : readHost(url);
  return fields
    .filter(([name, value]) => WHERE_TO[name] && !isSameHost(WHERE_TO[name](value), asker))
    .map(([name]) => name);
}
