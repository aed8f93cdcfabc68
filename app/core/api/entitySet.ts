import type { z } from 'zod';

/** A list from a server, in order and by id. */
export interface EntitySet<Item, Id extends string | number = string> {
  ids: Id[];
  items: Item[];
  entities: Partial<Record<Id, Item>>;
}

interface Options<Item, Id extends string | number, Result> {
  selectId: (item: Item) => Id;
  /** Names the kind of a dropped item in the log. */
  errorAlias?: string | ((raw: unknown) => string);
  omittedFields?: readonly ('items' | 'entities')[];
  sortComparer?: (a: Item, b: Item) => number;
  aggregate?: (set: EntitySet<Item, Id>) => Result;
}

/** Keeps the members of a server's list that have the schema's form, and logs the others. */
export function transformEntitySet<
  Item,
  Id extends string | number = string,
  Result = EntitySet<Item, Id>,
>(schema: z.ZodType<Item>, source: unknown, options: Options<Item, Id, Result>): Result {
  if (!Array.isArray(source)) throw new Error('Source is invalid');
  const { selectId, errorAlias, omittedFields = [], sortComparer, aggregate } = options;

  const items = source.flatMap(raw => {
    const read = schema.safeParse(raw);
    if (read.success) return [read.data];
    const alias = typeof errorAlias === 'function' ? errorAlias(raw) : errorAlias;
    logInvalid(read.error, alias);
    return [];
  });
  if (sortComparer) items.sort(sortComparer);

  const set: EntitySet<Item, Id> = {
    ids: items.map(selectId),
    items: omittedFields.includes('items') ? [] : items,
    entities: {},
  };
  if (!omittedFields.includes('entities')) {
    for (const item of items) set.entities[selectId(item)] = item;
  }
  return aggregate ? aggregate(set) : (set as Result);
}

function logInvalid({ issues: [issue] }: z.ZodError, alias?: string): void {
  const prefix = alias ? `[${alias}] ` : '';
  Log.error(`${prefix}transform entity item error`, {
    path: issue?.path.join(', '),
    message: issue?.message,
  });
}

/** The record with this id, from the first page that has it. */
export function selectItemFromInfiniteEntitySet<Item>(
  id: string | number,
  pages: readonly { entities: Partial<Record<string | number, Item>> }[],
): Item | undefined {
  return pages.find(({ entities }) => entities[id] !== undefined)?.entities[id];
}
