import type { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { toLine } from 'app/core/untrustedTexts/untrustedTexts';
import { extractHostName, LONGEST_ADDRESS } from './uris';

/** A site among bookmarks, in the history or in the cache of names and icons. */
export interface WebMetadata {
  id: string;
  url: string;
  hostName: string;
  source: 'browser' | 'discovery';
  name?: string;
  logoUrl?: string;
  description?: string;
  verifiedLevel?: VerifiedLevel;
  createdAt: number;
  updatedAt: number;
  latestVisitTime: number;
}

type ReportedField = 'id' | 'url' | 'name' | 'logoUrl' | 'description' | 'verifiedLevel';

/** What is reported about a site. `toWebMetadata` adds the other fields. */
export type SiteReport = Pick<WebMetadata, ReportedField> &
  Partial<Pick<WebMetadata, 'source' | 'latestVisitTime'>>;

/** 8 August 2018. The last visit of a site whose page never posted its name. */
const DEFAULT_LAST_VISIT_TIME = 1_533_715_688_000;

const LONGEST_NAME = 300;
/** Makes a page's name fit to be stored: one line of at most 300 characters. */
export const cleanName = (name: string): string => toLine(name, LONGEST_NAME, '');

const isText = (value: unknown) => typeof value === 'string';
const isStorable = (address: unknown) => isText(address) && address.length <= LONGEST_ADDRESS;

/**
 * The record of a site, ready to be stored. `undefined` if a field isn't text or a URL is too long: pages choose these
 * fields. The store needs this before the first screen, so it does without a schema library, which loads slowly.
 */
export function toWebMetadata(
  site: SiteReport & Pick<WebMetadata, 'createdAt' | 'updatedAt'>,
): WebMetadata | undefined {
  const { id, url, logoUrl = '', name = '', description = '' } = site;
  if (![id, url, logoUrl].every(isStorable) || ![name, description].every(isText)) return undefined;
  return {
    ...site,
    ...(name && { name: cleanName(name) }),
    ...(description && { description: cleanName(description) }),
    hostName: extractHostName(url),
    source: site.source ?? 'browser',
    latestVisitTime: site.latestVisitTime ?? DEFAULT_LAST_VISIT_TIME,
  };
}
