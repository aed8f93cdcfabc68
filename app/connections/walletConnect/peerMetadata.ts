import { $name, dispensable } from 'app/core/api/fields';
import { isSameHost, readHost } from 'kits/dapp';
import { z } from 'zod';
import { sessionsManager } from '../sessionsManager';
import { type SiteMetadata, scanWithTDS, TrustedLevel } from '../siteScanApi';
import type { WalletClient } from './client';
import type { Pairing } from './walletConnectSlice';

/** What a dApp says of itself. Nobody has checked it. */
const $peer = z
  .object({
    name: dispensable($name),
    url: dispensable(z.string()),
    icons: dispensable(z.array(z.string())),
  })
  .catch({ name: undefined, url: undefined, icons: undefined });

/** Its pictures, in its order. */
export const readIcons = (peer: unknown): string[] => $peer.parse(peer).icons ?? [];

/** Where a request comes from, as far as the relay can vouch for it. */
interface VerifyContext {
  verified?: { origin?: string; validation?: string; isScam?: boolean };
}

/** With the port. Browsers also take a text of several words for a host. */
const HOST = /^[a-z\d.:[\]_-]+$/i;

/** Some dApps leave the protocol out. A text that is no address could be anybody's name, the wallet's too. */
const toAddress = (text: string): string =>
  [text, `https://${text}`].find(address => HOST.test(URL.parse(address)?.host ?? '')) ?? '';

const toHost = (text: unknown) => readHost(toAddress(z.string().catch('').parse(text)));

/** Where nobody vouches for a dApp it has the name by which the wallet knows it, or else the one that it gives itself. */
async function describe(
  peer: unknown,
  { verified }: VerifyContext,
  known: string | undefined,
): Promise<SiteMetadata> {
  const { name, url = '', icons } = $peer.parse(peer);
  const isProven = verified?.validation === 'VALID' || verified?.validation === 'INVALID';
  const proven = isProven ? z.string().catch('').parse(verified.origin) : '';
  const origin = toAddress(proven || known || url);
  const scan = await scanWithTDS(origin);
  return {
    name,
    url: origin,
    isClaimed: !isProven,
    icon: icons?.at(-1),
    // Anyone can claim to be a trusted site. Only a warning holds for the name alone.
    trustedLevel:
      isProven || scan?.trustedLevel === TrustedLevel.THREAT ? scan?.trustedLevel : undefined,
    verificationData: scan?.metadata,
  };
}

/**
 * Who wants to connect: the page that has led to the dApp, if one has. A dApp that is known to be from elsewhere
 * than it says counts as a scam.
 */
export async function extractClientMetadata(
  proposer: unknown,
  context: VerifyContext,
  { page }: Pairing,
): Promise<SiteMetadata> {
  const metadata = await describe(proposer, context, page);
  const { isScam, validation, origin } = context.verified ?? {};
  // "INVALID" is also one that leaves the "www." of its address out.
  const isElsewhere =
    validation === 'INVALID' && !isSameHost(toHost(origin), toHost($peer.parse(proposer).url));
  return isScam || isElsewhere
    ? { ...metadata, verificationData: { isMalicious: true, source: 'walletconnect' } }
    : metadata;
}

/** Who asks by a session that stands, as whom the user has let it in; nothing when it stands no more. */
export async function getClientMetadata(
  client: WalletClient,
  topic: string,
  context: VerifyContext,
): Promise<SiteMetadata | undefined> {
  const session = client.getActiveSessions()[topic];
  const known = sessionsManager.getSession(topic)?.metadata.origin;
  return session && describe(session.peer.metadata, context, known);
}
