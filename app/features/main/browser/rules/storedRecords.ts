// Checks the stored records without Zod: the first screen waits for them, and Zod takes long to load.

type Fields = Record<string, unknown>;
type FieldTypes = Record<string, 'string' | 'number'>;

const SITE: FieldTypes = {
  id: 'string',
  url: 'string',
  hostName: 'string',
  createdAt: 'number',
  updatedAt: 'number',
};
// Earlier versions of the app stored whatever a page gave as its name and its icon, so these fields may have a wrong
// type.
const SITE_EXTRAS: FieldTypes = { name: 'string', logoUrl: 'string', description: 'string' };

const TAB: FieldTypes = { tabId: 'string', createdAt: 'number' };
const TAB_EXTRAS: FieldTypes = { title: 'string', latestTimeActive: 'number' };

/** The record without extras of a wrong type. `undefined` if a needed field has a wrong type. */
function readRecord(value: unknown, needed: FieldTypes, extras: FieldTypes): Fields | undefined {
  const record: Fields = Object(value);
  if (!Object.entries(needed).every(([name, type]) => typeof record[name] === type))
    return undefined;
  const isSound = ([name, field]: [string, unknown]) =>
    !Object.hasOwn(extras, name) || typeof field === extras[name];
  return Object.fromEntries(Object.entries(record).filter(isSound));
}

const readSite = (value: unknown) => readRecord(value, SITE, SITE_EXTRAS);

function readTab(value: Fields): Fields | undefined {
  const tab = readRecord(value, TAB, TAB_EXTRAS);
  return typeof (tab?.initialUri ?? '') === 'string' ? tab : undefined;
}

function readAccountSites(value: Fields): Fields | undefined {
  const { account, data } = value;
  if (typeof account !== 'string' || !Array.isArray(data)) return undefined;
  return { ...value, data: data.flatMap(site => readSite(site) ?? []) };
}

const READERS: Record<string, (value: Fields) => Fields | undefined> = {
  tabList: readTab,
  metadata: readSite,
  bookmarks: readAccountSites,
  histories: readAccountSites,
};

interface Collection {
  ids: string[];
  entities: Record<string, Fields>;
}

/** Removes records that screens would crash on from the stored collections. */
export function keepSoundRecords(stored: Fields): Fields {
  return Object.fromEntries(
    Object.entries(stored).map(([name, collection]) => [
      name,
      READERS[name] ? keepSound(READERS[name], collection as Collection) : collection,
    ]),
  );
}

function keepSound(
  read: (value: Fields) => Fields | undefined,
  { ids, entities }: Collection,
): Collection {
  const records = ids.flatMap(id => {
    const record = read(entities[id] ?? {});
    return record ? [[id, record] as const] : [];
  });
  return { ids: records.map(([id]) => id), entities: Object.fromEntries(records) };
}
