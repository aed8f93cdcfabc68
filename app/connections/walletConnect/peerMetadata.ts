import { $name, dispensable } from 'app/core/api/fields';
import { isSameHost, readHost } from 'kits/dapp';
import { z } from 'zod';
import { sessionsManager } from '../sessionsManager';
import { type SiteMetadata, scanWithTDS, TrustedLevel } from '../siteScanApi';
import type { WalletClient } from './client';
import type { Pairing } from './walletConnectSlice';

/** A dApp's description of itself, which is unverified. */
const $peer = z
  .object({
    name: dispensable($name),
    url: dispensable(z.string()),
    icons: dispensable(z.array(z.string())),
  })
  .catch({ name: undefined, url: undefined, icons: undefined });

/** The URLs of a dApp's icons. Empty if its metadata can't be read. */
export const readIcons = (peer: unknown): string[] => $peer.parse(peer).icons ?? [];

/** WalletConnect's verification of the origin of a request. */
interface VerifyContext {
  verified?: { origin?: string; validation?: string; isScam?: boolean };
}

/** A host, with or without a port. `URL` isn't strict enough: browsers also parse several words as a host. */
const HOST = /^[a-z\d.:[\]_-]+$/i;

/**
 * The URL of a dApp, even if the protocol is missing. Any other text becomes empty: it could be a misleading name, such
 * as the wallet's own.
 */
const toAddress = (text: string): string =>
  [text, `https://${text}`].find(address => HOST.test(URL.parse(address)?.host ?? '')) ?? '';

const toHost = (text: unknown) => readHost(toAddress(z.string().catch('').parse(text)));

/**
 * Describes a dApp by its verified origin. Without one, by the origin under which the wallet knows it, or else by the
 * URL that it claims.
 */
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
    // Anyone can claim to be a trusted site. So a claimed URL gets no level but `THREAT`.
    trustedLevel:
      isProven || scan?.trustedLevel === TrustedLevel.THREAT ? scan?.trustedLevel : undefined,
    verificationData: scan?.metadata,
  };
}

/**
 * Describes a dApp that wants to connect. If its origin can't be verified, the dApp is shown under the origin of the
 * page whose link led to it, if there is one. A dApp whose verified origin isn't the site it claims to be counts as a
 * scam.
 */
export async function extractClientMetadata(
  proposer: unknown,
  context: VerifyContext,
  { page }: Pairing,
): Promise<SiteMetadata> {
  const metadata = await describe(proposer, context, page);
  const { isScam, validation, origin } = context.verified ?? {};
  // "INVALID" also covers a dApp that only leaves out the "www." of its URL.
  const isElsewhere =
    validation === 'INVALID' && !isSameHost(toHost(origin), toHost($peer.parse(proposer).url));
  return isScam || isElsewhere
    ? { ...metadata, verificationData: { isMalicious: true, source: 'walletconnect' } }
    : metadata;
}

/**
 * Describes a connected dApp. If its origin can't be verified, the one that the user approved is shown. `undefined` if
 * its session has ended.
 */
export async function getClientMetadata(
  client: WalletClient,
  topic: string,
  context: VerifyContext,
): Promise<SiteMetadata | undefined> {
  const session = client.getActiveSessions()[topic];
  const known = sessionsManager.getSession(topic)?.metadata.origin;
  return session && describe(session.peer.metadata, context, known);
}
