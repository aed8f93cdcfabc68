import { z } from 'zod';

// Earlier versions of the app stored whatever a page gave as its name and its icon.
const $text = z.string().optional().catch(undefined);

const $site = z.looseObject({
  id: z.string(),
  url: z.string(),
  hostName: z.string(),
  createdAt: z.number(),
  updatedAt: z.number(),
  name: $text,
  logoUrl: $text,
  description: $text,
});

const parseAll = (schema: z.ZodType, values: readonly unknown[]): unknown[] =>
  values.flatMap(value => schema.safeParse(value).data ?? []);

const $accountSites = z.looseObject({
  account: z.string(),
  data: z.array(z.unknown()).transform(sites => parseAll($site, sites)),
});

const $tab = z.looseObject({
  tabId: z.string(),
  createdAt: z.number(),
  initialUri: z.string().nullish(),
  title: z.string().nullish().catch(undefined),
  latestTimeActive: z.number().optional().catch(undefined),
});

const SCHEMAS: Record<string, z.ZodType> = {
  tabList: $tab,
  metadata: $site,
  bookmarks: $accountSites,
  histories: $accountSites,
};

interface Collection {
  ids: string[];
  entities: Record<string, unknown>;
}

/** What is left of the stored collections without the records that screens would fail on. */
export function keepSoundRecords(stored: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(stored).map(([name, collection]) => [
      name,
      SCHEMAS[name] ? keepSound(SCHEMAS[name], collection as Collection) : collection,
    ]),
  );
}

function keepSound(schema: z.ZodType, { ids, entities }: Collection): Collection {
  const records = ids.flatMap(id => {
    const { data } = schema.safeParse(entities[id]);
    return data ? [[id, data] as const] : [];
  });
  return { ids: records.map(([id]) => id), entities: Object.fromEntries(records) };
}
