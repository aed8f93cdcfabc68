import type { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { toLine } from 'app/core/strangers/strangerTexts';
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

type Told = 'id' | 'url' | 'name' | 'logoUrl' | 'description' | 'verifiedLevel';

/** What is told of a site; the rest follows from when it is told. */
export type SiteReport = Pick<WebMetadata, Told> &
  Partial<Pick<WebMetadata, 'source' | 'latestVisitTime'>>;

/** 8 August 2018. Stands for the last visit of a page that never told its name. */
const DEFAULT_LAST_VISIT_TIME = 1_533_715_688_000;

const LONGEST_NAME = 300;
export const cleanName = (name: string): string => toLine(name, LONGEST_NAME);

const isText = (value: unknown) => typeof value === 'string';
const isStorable = (address: unknown) => isText(address) && address.length <= LONGEST_ADDRESS;

/**
 * The record of a site that can be stored. Pages choose its texts: nothing when one is no text or an address
 * would fill the storage. The store needs this before the first screen, so it does without a schema.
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
