/*
 * Describes the remote settings: the common configuration, the enciphered flags and the providers
 * for signing in. The schemas check the form alone, so the flags come out still enciphered.
 */
import type { CommonConfig } from 'app/core/app/commonConfig';
import { z } from 'zod';
import { dispensable } from './fields';

/**
 * The annotation ties the schema to `CommonConfig`: a field whose type doesn't fit the interface
 * fails to compile.
 */
export const $commonConfig: z.ZodType<CommonConfig> = z.object({
  fiat_providers: dispensable(z.array(z.object({ id: z.string() }))),
  urls: dispensable(z.array(z.object({ id: z.string(), url: z.string() }))),
  coinbase_pay_enabled: dispensable(z.boolean()),
  allowed_protocols_to_deeplink: dispensable(z.array(z.string())),
  bottom_tabs: dispensable(z.object({ disabled_tabs: z.array(z.string()) })),
  enable_quest_coming_soon: dispensable(z.boolean()),
  whitelistRPC: dispensable(z.record(z.string(), z.array(z.string()))),
});

/** The feature flags, enciphered. */
export const $encodedApp = z.object({ data: z.string() });

/**
 * The protocol is limited so that a `javascript:` URL can't pass as the page to sign in at.
 */
const $provider = z.object({
  authorize_url: z.url({ protocol: /^https?$/ }),
  client_id: z.string(),
  scopes: z.array(z.string()),
});

/** How quest providers let people sign in. */
export const $externalAuthConfig = z.object({
  twitter: dispensable($provider),
  discord: dispensable($provider),
});
