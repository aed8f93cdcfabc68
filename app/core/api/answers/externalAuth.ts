import { z } from 'zod';
import { optional } from './fields';

/** A provider that refuses the code may answer without a token. */
export const $oauth2Answer = z.object({
  token: optional(z.object({ access_token: optional(z.string()) })),
});

export type OAuth2Answer = z.output<typeof $oauth2Answer>;
