import { dispensable, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { CLIENT_IDENTIFIER, walletManagerApi } from 'app/core/api/walletManagerApi';
import { store } from 'app/core/store/access';
import { ONE_SECOND } from 'app/design-system/time/durations';
import type { ClientMetadata } from 'kits/dapp';
import { z } from 'zod';

/** How far a site can be trusted. A site without a level counts as a community site. */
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

/** A security provider's verdict on a site. */
export interface VerificationData {
  isMalicious: boolean;
  source?: string;
}

/** The site or dApp that sent a request. */
export interface SiteMetadata extends ClientMetadata {
  /** The site is only claimed: nothing proves that the request comes from it. */
  isClaimed?: boolean;
  trustedLevel?: TrustedLevel;
  verificationData?: VerificationData;
}

export interface SiteScanResult {
  useInAppBrowser: boolean;
  trustedLevel?: TrustedLevel;
  metadata: VerificationData;
}

const LEVELS: Readonly<Record<number, TrustedLevel>> = {
  0: TrustedLevel.INTERNAL,
  1: TrustedLevel.PARTNER,
  2: TrustedLevel.VERIFIED_COMMUNITY,
  13: TrustedLevel.THREAT,
};

export const getTrustedLevel = (domainLevel?: number): TrustedLevel | undefined =>
  domainLevel === undefined ? undefined : LEVELS[domainLevel];

const $siteScan = z.object({
  data: optional(
    z.object({
      use_in_app_browser: dispensable(z.boolean()),
      domain_level: dispensable(z.number()),
      // Not `dispensable`: a verdict that can't be read must fail the scan instead of counting as harmless.
      is_malicious: optional(z.boolean()),
      source: dispensable(z.string()),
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

const $trustedDomain = z.object({ use_in_app_browser: optional(z.boolean()) });

export const siteScanApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getTrustedDomain: build.query<z.output<typeof $trustedDomain>, string>({
      query: hostName => ({
        url: path`/wallet-manager/v2/public/trusted-domains/${hostName}?user-agent=${CLIENT_IDENTIFIER}`,
        // Short, because the user sees the dApp's proposal only once this request has ended.
        timeout: 5 * ONE_SECOND,
      }),
      transformResponse: body => $trustedDomain.parse(body),
      keepUnusedDataFor: 60,
    }),
    siteScan: build.query<SiteScanResult, { url: string }>({
      query: ({ url }) => ({
        url: '/proxy/v3/public/dapps/scan',
        method: 'POST',
        body: { url: withoutLastDot(url) },
        // Short, because the user sees the site's request only once the scan has ended.
        timeout: 5 * ONE_SECOND,
      }),
      transformResponse: transformSiteScan,
      keepUnusedDataFor: 0,
    }),
  }),
});

/** "drainer.example." is the same host as "drainer.example", but the scan service may not recognise it. */
function withoutLastDot(url: string): string {
  const site = URL.parse(url);
  if (!site?.hostname.endsWith('.')) return url;
  site.hostname = site.hostname.slice(0, -1);
  return site.href;
}

/** Scans the site at this URL. `undefined` if the scan fails. */
export async function scanWithTDS(url: string): Promise<SiteScanResult | undefined> {
  const { initiate } = siteScanApi.endpoints.siteScan;
  const { data, error } = await store.dispatch(initiate({ url }, ALWAYS_ANEW));
  if (error) Log.error('scanWithTDS - error', error);
  return data;
}

const ALWAYS_ANEW = { subscribe: false, forceRefetch: true };
