/*
 * Answers requests for shared settings and for the token exchange at the end of a social sign-in.
 * The three GET routes return fixed lists and values, with links to the server's own pages built
 * on the request's origin. The POST route keeps no state between calls: it checks the code against
 * the verifier that arrives in the same body.
 */
import { createHash } from 'node:crypto';
import { z } from 'zod';
import { json, Refusal, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';

const $code = z.looseObject({ code: z.string().min(1), code_verifier: z.string().min(1) });

/** The settings that all wallets share. */
export const serverSettingsRoutes: Routes = {
  'GET /wallet-manager/v2/public/common': ({ origin }) =>
    json({
      fiat_providers: ['moonpay', 'ramp', 'onmeta', 'transak'].map(id => ({ id })),
      urls: [
        { id: 'privacy_policy', url: `${origin}/pages/privacy-policy` },
        { id: 'terms_of_use_2', url: `${origin}/pages/terms-of-use` },
        { id: 'support', url: `${origin}/pages/support` },
      ],
      coinbase_pay_enabled: true,
      allowed_protocols_to_deeplink: ['itms-appss:', 'tg:'],
      bottom_tabs: { disabled_tabs: [] },
      enable_quest_coming_soon: false,
    }),

  'GET /wallet-manager/v2/public/forbidden-sites': () =>
    json({
      data: [
        'https://drainer.example/claim',
        'https://fake-airdrop.example',
        'http://forbidden.localhost:8082',
      ],
    }),

  'GET /wallet-manager/v2/public/external-auth': ({ origin }) =>
    json({
      twitter: {
        authorize_url: `${origin}/pages/sign-in/twitter`,
        client_id: 'sandbox-twitter',
        scopes: ['users.read', 'tweet.read'],
      },
      discord: {
        authorize_url: `${origin}/pages/sign-in/discord`,
        client_id: 'sandbox-discord',
        scopes: ['identify'],
      },
    }),

  'POST /wallet-manager/v2/public/external-auth/:provider/oauth2/token': (
    request,
    { provider },
  ) => {
    // Stops every other name in the path before the body is read, so the token below can only be
    // made for these two providers.
    if (provider !== 'twitter' && provider !== 'discord')
      throw new Refusal(404, 'No such provider');
    const { code, code_verifier } = readAs($code, request);
    // This is how PKCE's S256 method derives a challenge from a verifier. A code is accepted only
    // if it equals that challenge, so no list of issued codes is needed.
    const challenge = createHash('sha256').update(code_verifier).digest('base64url');
    if (code !== challenge) throw new Refusal(400, 'The verifier belongs to another code');
    return json({ token: { access_token: `${provider}-token` } });
  },
};
