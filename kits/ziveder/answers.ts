import { z } from 'zod';
import { $half } from './keyShares';

export const $made = z.object({ id: z.string() });
export const $asked = z.object({ half: $half });
export const $evaluated = z.object({ evaluated: z.string(), proof: z.string() });
/** For each wallet, the newest comes first. Older ones stay until the newest one's key share has signed. */
export const $backups = z.array(
  z.object({ shareId: z.string(), address: z.string(), sealed: z.string() }),
);

const $tokens = z.object({ accessToken: z.string(), refreshToken: z.string() });
const $signIn = $tokens.extend({
  idToken: z.string(),
  sub: z.string(),
  email: z.string().optional(),
  name: z.string().optional(),
  address: z.string().optional(),
  walletType: z.string().optional(),
  status: z.string().optional(),
});

export type Tokens = z.infer<typeof $tokens>;
/** The tokens of a sign-in, and the account's data. */
export type SignIn = z.infer<typeof $signIn>;

export const readTokens = (answer: unknown): Tokens => $tokens.parse(answer);
export const readSignIn = (answer: unknown): SignIn => $signIn.parse(answer);
