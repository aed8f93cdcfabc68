/*
 * Turns the answer of a site scan into a `SiteScanResult`. `transformSiteScan` checks the body,
 * looks up the numeric level in `LEVELS` and fills the gaps with defaults. A body of the wrong
 * form throws, so it isn't mistaken for a site without findings.
 */
import { z } from 'zod';
import { optional } from './fields';

/** How far a site can be trusted. A site without a level is one of the community's. */
export const TrustedLevel = {
  INTERNAL: 'internal',
  PARTNER: 'partner',
  VERIFIED_COMMUNITY: 'verified-community',
  THREAT: 'threat',
  DOMAIN_MATCH: 'domain-match',
  DOMAIN_MISMATCH: 'domain-mismatch',
  UNVERIFIED: 'unverified',
} as const;
export type TrustedLevel = (typeof TrustedLevel)[keyof typeof TrustedLevel];

/** What a security provider says of a site. */
export interface VerificationData {
  /**
   * Also false when the provider gave no verdict.
   */
  isMalicious: boolean;
  source?: string;
}

export interface SiteScanResult {
  useInAppBrowser: boolean;
  trustedLevel?: TrustedLevel;
  metadata: VerificationData;
}

/**
 * Three of the seven levels have no number here. An unlisted number, such as 5, gives `undefined`.
 */
const LEVELS: Readonly<Record<number, TrustedLevel>> = {
  0: TrustedLevel.INTERNAL,
  1: TrustedLevel.PARTNER,
  2: TrustedLevel.VERIFIED_COMMUNITY,
  13: TrustedLevel.THREAT,
};

/**
 * Compares with `undefined` because 0 is a real level, `INTERNAL`, which a test for truthiness
 * would lose.
 */
export const getTrustedLevel = (domainLevel?: number): TrustedLevel | undefined =>
  domainLevel === undefined ? undefined : LEVELS[domainLevel];

const $siteScan = z.object({
  data: optional(
    z.object({
      use_in_app_browser: optional(z.boolean()),
      domain_level: optional(z.number()),
      is_malicious: optional(z.boolean()),
      source: optional(z.string()),
    }),
  ),
});

export function transformSiteScan(body: unknown): SiteScanResult {
  const { data } = $siteScan.parse(body);
  return {
    useInAppBrowser: data?.use_in_app_browser ?? false,
    trustedLevel: getTrustedLevel(data?.domain_level),
    metadata: { isMalicious: data?.is_malicious ?? false, source: data?.source },
  };
}

export const $trustedDomain = z.object({ use_in_app_browser: optional(z.boolean()) });
