import { $oauth2Answer, type OAuth2Answer } from './answers/externalAuth';
import { walletManagerApi } from './walletManagerApi';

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

/** Turns a code into a token. Start these with `track: false`, or the state keeps the token. */
export const externalAuthApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    exchangeTwitterToken: build.mutation<OAuth2Answer, OAuth2Code>(exchangeAt('twitter')),
    exchangeDiscordToken: build.mutation<OAuth2Answer, OAuth2Code>(exchangeAt('discord')),
  }),
});
