import { z } from 'zod';

/** How well the maker knows a site. */
export const VerifiedLevel = {
  /** The maker's own sites. */
  Brindle: 'brindle',
  Partner: 'partner',
  Community: 'community',
  Unknown: 'unknown',
} as const;
export type VerifiedLevel = (typeof VerifiedLevel)[keyof typeof VerifiedLevel];

export const $verifiedLevel = z.enum(VerifiedLevel);
