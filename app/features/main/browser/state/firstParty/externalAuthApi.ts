import { dispensable, optional } from 'app/core/api/fields';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';

const $provider = z.object({
  authorize_url: z.url({ protocol: /^https?$/ }),
  client_id: z.string(),
  scopes: z.array(z.string()),
});

/** The OAuth 2 settings of a provider that quests use for signing in. */
export type AuthProviderSettings = z.output<typeof $provider>;

const $externalAuthConfig = z.object({
  twitter: dispensable($provider),
  discord: dispensable($provider),
});

/** A provider that refuses the code may answer without a token. */
const $oauth2Answer = z.object({
  token: optional(z.object({ access_token: optional(z.string()) })),
});

type OAuth2Answer = z.output<typeof $oauth2Answer>;

interface OAuth2Code {
  grant_type: 'authorization_code';
  redirect_uri: string;
  code: string;
  code_verifier: string;
}

const exchangeAt = (provider: 'twitter' | 'discord') => ({
  query: (body: OAuth2Code) => ({
    url: `/wallet-manager/v2/public/external-auth/${provider}/oauth2/token`,
    method: 'POST',
    body,
  }),
  transformResponse: (body: unknown) => $oauth2Answer.parse(body),
});

export const externalAuthApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getExternalAuthConfig: build.query<z.output<typeof $externalAuthConfig>, void>({
      query: () => '/wallet-manager/v2/public/external-auth',
      transformResponse: body => $externalAuthConfig.parse(body),
    }),
    // These turn a code into a token. Start them with `track: false`, or the state keeps the token.
    exchangeTwitterToken: build.mutation<OAuth2Answer, OAuth2Code>(exchangeAt('twitter')),
    exchangeDiscordToken: build.mutation<OAuth2Answer, OAuth2Code>(exchangeAt('discord')),
  }),
});
