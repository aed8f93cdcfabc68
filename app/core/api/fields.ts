import { toLabel, toLine } from 'app/core/untrustedTexts/untrustedTexts';
import { z } from 'zod';

/** In lower case, so that a token has the same id in the data of all servers. */
export const $address = z
  .string()
  .regex(/^0x[0-9a-fA-F]{40}$/)
  .toLowerCase();

/** From 0 to 255, as in a contract. Some servers send them as text. */
export const $decimals = z
  .union([
    z.int(),
    z
      .string()
      .regex(/^\d{1,3}$/)
      .transform(Number),
  ])
  .pipe(z.int().min(0).max(255));

/**
 * The name of a token or a collection. Anybody may have chosen it, so `toLine` removes whatever could make it look like
 * another text. Empty if nothing of it is visible.
 */
export const $name = z.string().transform(name => toLine(name));

/** A name that may be longer, such as that of a network. See `toLabel`. */
export const $label = z.string().transform(toLabel);

export const $webUrl = z.url({ protocol: /^https?$/ });

/** A field that may be missing or null. */
export const optional = <Schema extends z.ZodType>(schema: Schema) =>
  schema.nullish().transform(value => value ?? undefined);

/** A list. Empty if it is missing or null. One invalid member makes the whole list invalid. */
export const optionalList = <Schema extends z.ZodType>(schema: Schema) =>
  z
    .array(schema)
    .nullish()
    .transform(list => list ?? []);

/** A field that the app can do without: if it is invalid, it is logged and counts as missing. */
export const dispensable = <Schema extends z.ZodType>(schema: Schema) =>
  optional(schema).catch(({ issues }) => {
    Log.error('Parsing error', issues);
    return undefined;
  });

/** The members that match the schema, in order. Empty if `value` isn't a list. */
export function $safeArray<Schema extends z.ZodType>(
  value: unknown,
  schema: Schema,
  log = false,
): z.output<Schema>[] {
  if (!Array.isArray(value)) return [];
  try {
    return value.flatMap(member => {
      const read = schema.safeParse(member);
      if (read.success) return [read.data];
      if (log) Log.error('Parsing error', read.error);
      return [];
    });
  } catch (error) {
    Log.error('$safeArray', error);
    return [];
  }
}

/** A list whose invalid members are logged and left out. */
export const $validItems = <Schema extends z.ZodType>(schema: Schema) =>
  z.array(z.unknown()).transform(list => $safeArray(list, schema, true));

/** A record whose invalid members are logged and left out. */
export const $validEntries = <Schema extends z.ZodType>(schema: Schema) =>
  z
    .record(z.string(), z.unknown())
    .transform(
      record =>
        Object.fromEntries(
          $safeArray(Object.entries(record), z.tuple([z.string(), schema]), true),
        ) as Record<string, z.output<Schema>>,
    );

/** Like `$validItems`, but a missing list or null becomes an empty list. */
export const $optionalValidItems = <Schema extends z.ZodType>(schema: Schema) =>
  $validItems(schema)
    .nullish()
    .transform(list => list ?? []);
