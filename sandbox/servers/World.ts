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
  /** Feature flags as the app receives them. A missing flag has the app's default. */
  flags: z.record(z.string(), z.json()),
  latestVersion: z.string().startsWith('v'),
  /** Versions that must be updated. */
  outdatedVersions: z.array(z.string().startsWith('v')),
  /** The "what's new" banner, by version. */
  banners: z.record(z.string().startsWith('v'), $banner),
  /** IDs of chains that don't respond when the servers read balances, prices and collections. */
  silentChains: z.array(z.number()),
  /** The transaction scan's verdict on every request. `null`: the site's URL decides. */
  verdict: $verdict.nullable(),
  /** How old a block must be before the activity server lists it. */
  activityDelayMs: z.number().nonnegative(),
  /** How many invented transactions an address has on every chain, all older than the real ones. */
  pastActivities: z.record(z.string().transform(getAddress), z.int().nonnegative()),
  /** Whether the relay between the wallet and dApps on other devices is down. */
  isRelayDown: z.boolean(),
  /** How long the access tokens of new sign-ins last. With 0 they have expired at once. */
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
  /** The chains that the servers list. */
  readonly chains: readonly Chain[];
  /** Returns the chain that no server lists. The first call starts it. */
  openPrivateChain(): Promise<Chain>;
  settings: Settings;
}
