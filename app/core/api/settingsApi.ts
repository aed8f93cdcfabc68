/*
 * Fetches the settings, the restricted sites and the encoded feature flags through
 * `walletManagerApi`, and checks each response with a zod schema before it is cached. The
 * endpoints differ in how they fail: the settings and the flags become a query error if their
 * schema rejects the body, while the restricted sites become an empty list.
 */
import type { CommonConfig } from 'app/core/app/commonConfig';
import { z } from 'zod';
import { $optionalValidItems, $validItems, $webUrl, dispensable } from './fields';
import { path } from './path';
import { CLIENT_IDENTIFIER, walletManagerApi } from './walletManagerApi';

/**
 * Each field is wrapped on its own, so one invalid setting is dropped without losing the others.
 */
const $commonConfig: z.ZodType<CommonConfig> = z.object({
  fiat_providers: dispensable($validItems(z.object({ id: z.string() }))),
  urls: dispensable($validItems(z.object({ id: z.string(), url: $webUrl }))),
  coinbase_pay_enabled: dispensable(z.boolean()),
  allowed_protocols_to_deeplink: dispensable($validItems(z.string())),
  bottom_tabs: dispensable(z.object({ disabled_tabs: $validItems(z.string()) })),
  enable_quest_coming_soon: dispensable(z.boolean()),
  whitelistRPC: dispensable(z.record(z.string(), z.array(z.string()))),
});

/** The feature flags, encrypted. */
const $encodedApp = z.object({ data: z.string() });

const $hostName = z.url().transform(url => new URL(url).hostname);
const $list = z.object({ data: $optionalValidItems($hostName) });

/** Reads the hosts of the sites that the wallet doesn't open. Empty if the response is invalid. */
function getRestrictedDAppTransform(body: unknown): string[] {
  // `safeParse` doesn't throw, so callers get a list even for an invalid body. The first `data`
  // below is zod's result, the second the field of the response.
  const list = $list.safeParse(body);
  if (list.success) return list.data.data;
  Log.error('getRestrictedDAppTransform error', list.error);
  return [];
}

/** The settings that the wallet fetches at its start. */
export const settingsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getCommon: build.query<CommonConfig, void>({
      query: () => path`/wallet-manager/v2/public/common?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $commonConfig.parse(body),
    }),
    /** The hosts of the sites that the wallet doesn't open. */
    getRestrictedDApps: build.query<string[], void>({
      query: () => path`/wallet-manager/v2/public/forbidden-sites?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: getRestrictedDAppTransform,
    }),
    getEncodedApp: build.query<z.output<typeof $encodedApp>, void>({
      query: () => path`/wallet-manager/v2/app?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $encodedApp.parse(body),
    }),
  }),
});
