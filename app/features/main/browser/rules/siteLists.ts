import { type SiteReport, toWebMetadata, type WebMetadata } from './siteRecords';
import { standardizedUri, validate } from './uris';

// Functions that change a list return `undefined` if nothing changes.

const PERSONAL_LIMIT = 50;
export const METADATA_LIMIT = 100;

// In characters. Pages fill these lists just by being open, with URLs that they choose. Android can't read a stored
// entry above 2 MB.
export const HISTORY_LENGTH = 60_000;
export const METADATA_LENGTH = 300_000;

/** The first sites of the list, as many as fit into `length` characters together. */
export function takeWithin(list: readonly WebMetadata[], length: number): WebMetadata[] {
  let rest = length;
  return list.filter(({ id, url, logoUrl = '' }) => {
    rest -= id.length + url.length + logoUrl.length;
    return rest >= 0;
  });
}

export const toSiteId = (id: string): string => (validate(id) ? standardizedUri(id) : id);

/** Merges new data about a site into its known record. `undefined` if the result is invalid: pages choose the data. */
export function mergeSite(
  known: WebMetadata | undefined,
  site: SiteReport,
  now: number,
): WebMetadata | undefined {
  const times = { createdAt: known?.createdAt ?? now, updatedAt: now };
  return toWebMetadata({ ...known, ...site, ...times, id: toSiteId(site.id) });
}

interface Options {
  now: number;
  moveToFront?: boolean;
}

/** Updates a site in an account's bookmarks or history. `undefined` if the list doesn't contain the site. */
export function updatePersonalData(
  list: readonly WebMetadata[],
  site: SiteReport,
  { now, moveToFront }: Options,
): WebMetadata[] | undefined {
  const id = toSiteId(site.id);
  const known = list.find(entry => entry.id === id);
  const merged = known && mergeSite(known, site, now);
  if (!merged) return undefined;
  return moveToFront
    ? [merged, ...list.filter(entry => entry !== known)]
    : list.map(entry => (entry === known ? merged : entry));
}

/**
 * Like `updatePersonalData`, but puts a site that isn't in the list at its start. A full list drops the site that was
 * added first.
 */
export function addOrUpdatePersonalData(
  list: readonly WebMetadata[],
  site: SiteReport,
  options: Options,
): WebMetadata[] | undefined {
  const id = toSiteId(site.id);
  if (list.some(entry => entry.id === id)) return updatePersonalData(list, site, options);
  const added = mergeSite(undefined, site, options.now);
  if (!added) return undefined;
  const isFull = list.length >= PERSONAL_LIMIT;
  const leaving = isFull ? findEarliest(list, entry => entry.createdAt) : undefined;
  return [added, ...list.filter(entry => entry !== leaving)];
}

export function removePersonalData(
  list: readonly WebMetadata[],
  removeId: string,
): WebMetadata[] | undefined {
  const id = removeId.includes('http') ? standardizedUri(removeId) : removeId;
  const rest = list.filter(entry => entry.id !== id);
  return rest.length < list.length ? rest : undefined;
}

/** The entry with the earliest time. If several have it, the first of them. */
export function findEarliest<Entry>(
  entries: readonly Entry[],
  getTime: (entry: Entry) => number,
): Entry | undefined {
  return entries.reduce<Entry | undefined>(
    (earliest, entry) => (earliest && getTime(earliest) <= getTime(entry) ? earliest : entry),
    undefined,
  );
}
