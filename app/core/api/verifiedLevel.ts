import { z } from 'zod';

/** How far Kestrel has verified a site. */
export const VerifiedLevel = {
  /** First-party sites. */
  Brindle: 'brindle',
  Partner: 'partner',
  Community: 'community',
  Unknown: 'unknown',
} as const;
export type VerifiedLevel = (typeof VerifiedLevel)[keyof typeof VerifiedLevel];

export const $verifiedLevel = z.enum(VerifiedLevel);
