import { $name, dispensable } from 'app/core/api/fields';
import { z } from 'zod';
import { type SiteMetadata, scanWithTDS, TrustedLevel } from '../siteScanApi';
import type { WalletClient } from './client';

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
export interface VerifyContext {
  verified?: { origin?: string; validation?: string; isScam?: boolean };
}

async function describe(peer: unknown, { verified }: VerifyContext): Promise<SiteMetadata> {
  const { name, url = '', icons } = $peer.parse(peer);
  // Where nobody vouches for the dApp, this too is what it says itself.
  const origin = z.string().catch('').parse(verified?.origin) || url;
  const scan = await scanWithTDS(origin);
  const isProven = verified?.validation === 'VALID' || verified?.validation === 'INVALID';
  return {
    name,
    url: origin,
    icon: icons?.at(-1),
    // Anyone can claim to be a trusted site. Only a warning holds for the name alone.
    trustedLevel:
      isProven || scan?.trustedLevel === TrustedLevel.THREAT ? scan?.trustedLevel : undefined,
    verificationData: scan?.metadata,
  };
}

/** Who wants to connect. One that only claims to be the site that it names counts as a scam. */
export async function extractClientMetadata(
  proposer: unknown,
  context: VerifyContext,
): Promise<SiteMetadata> {
  const metadata = await describe(proposer, context);
  const isScam = context.verified?.isScam || context.verified?.validation === 'INVALID';
  return isScam
    ? { ...metadata, verificationData: { isMalicious: true, source: 'walletconnect' } }
    : metadata;
}

/** Who asks by a session that stands; nothing when it stands no more. */
export async function getClientMetadata(
  client: WalletClient,
  topic: string,
  context: VerifyContext,
): Promise<SiteMetadata | undefined> {
  const session = client.getActiveSessions()[topic];
  return session && describe(session.peer.metadata, context);
}
