import { getAddress } from 'ethers';
import { z } from 'zod';
import type { Chain } from '../chains/Chain.ts';

const $banner = z.strictObject({
  id: z.string(),
  title: z.string(),
  description: z.string(),
  banner_url: z.string(),
  cta_label: z.string(),
  redirect_url: z.string(),
  feature_headlines: z.array(
    z.strictObject({
      id: z.string(),
      title: z.string(),
      description: z.string(),
      icon_url: z.string(),
    }),
  ),
});

const $verdict = z.strictObject({
  result_type: z.enum(['benign', 'warning', 'malicious', 'error']),
  reason: z.string().optional(),
  description: z.string().optional(),
});

export const $settings = z.strictObject({
  /** Feature flags as the app gets them; one that is left out takes the app's default. */
  flags: z.record(z.string(), z.json()),
  /** Versions carry a leading "v". */
  latestVersion: z.string().startsWith('v'),
  /** Versions that must be updated. */
  outdatedVersions: z.array(z.string().startsWith('v')),
  /** What is new, by version. */
  banners: z.record(z.string().startsWith('v'), $banner),
  /** Chains that the servers get no answer from when they look for balances, prices and collections. */
  silentChains: z.array(z.number()),
  /** What the transaction scan thinks of all that it is asked about; null leaves it to the site's address. */
  verdict: $verdict.nullable(),
  /** How old a block is before the activity server lists it. */
  activityDelayMs: z.number().nonnegative(),
  /** How many invented transactions an address has on every chain, before the real ones. */
  pastActivities: z.record(z.string().transform(getAddress), z.int().nonnegative()),
  /** Whether the relay between the wallet and dApps on other devices is gone. */
  isRelayDown: z.boolean(),
  /** How long the access tokens of new sign-ins last; with 0 they have ended at once. */
  signInLifetimeS: z.int().nonnegative(),
});

export type Settings = z.infer<typeof $settings>;

export const DEFAULT_SETTINGS: Settings = {
  flags: {},
  latestVersion: 'v1.0.0',
  outdatedVersions: [],
  banners: {},
  silentChains: [],
  verdict: null,
  activityDelayMs: 4000,
  pastActivities: {},
  isRelayDown: false,
  signInLifetimeS: 7 * 24 * 60 * 60,
};

/** What the servers of one sandbox share. */
export interface World {
  /** Those that the servers know. */
  readonly chains: readonly Chain[];
  /** Gives the chain that they don't know, which starts with the first call. */
  openPrivateChain(): Promise<Chain>;
  settings: Settings;
}
