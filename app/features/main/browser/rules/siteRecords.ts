import { $verifiedLevel } from 'app/core/api/verifiedLevel';
import { TURNING_MARKS } from 'kits/dapp/turningMarks';
import { z } from 'zod';
import { extractHostName, LONGEST_ADDRESS } from './uris';

// Pages choose these texts, and they are stored.
const $address = z.string().max(LONGEST_ADDRESS);
const $name = z.string().transform(cleanName);

const LONGEST_NAME = 300;
/** One line that reads as it is written: sheets put names into their own sentences. */
export function cleanName(name: string): string {
  return name.slice(0, LONGEST_NAME).replace(TURNING_MARKS, '').replace(/\s+/g, ' ');
}

export const $baseWidget = z.object({
  id: $address,
  url: $address,
  source: z.enum(['browser', 'discovery']).default('browser'),
  name: $name.optional(),
  logoUrl: $address.optional(),
  description: $name.optional(),
  verifiedLevel: $verifiedLevel.optional(),
});

/** 8 August 2018. Stands for the last visit of a page that never told its name. */
const DEFAULT_LAST_VISIT_TIME = 1_533_715_688_000;

/** A site among bookmarks, in the history or in the cache of names and icons. */
export const $webMetadata = $baseWidget
  .extend({
    createdAt: z.number(),
    updatedAt: z.number(),
    latestVisitTime: z.number().default(DEFAULT_LAST_VISIT_TIME),
  })
  .transform(site => ({ ...site, hostName: extractHostName(site.url) }));

export type WebMetadata = z.output<typeof $webMetadata>;

/** What is told of a site; the rest follows from when it is told. */
export type SiteReport = Omit<z.input<typeof $webMetadata>, 'createdAt' | 'updatedAt'>;
