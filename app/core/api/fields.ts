import { toLabel, toLine } from 'app/core/strangers/strangerTexts';
import { z } from 'zod';

/** In lower case, so that a token has one id whoever tells of it. */
export const $address = z
  .string()
  .regex(/^0x[0-9a-fA-F]{40}$/)
  .toLowerCase();

/** A contract holds them in one byte. Some servers write them as text. */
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
 * What a stranger calls a token or a collection, in one line that reads as it is written. Empty if nobody could see it.
 */
export const $name = z.string().transform(name => toLine(name));

/** One that is shown whole. */
export const $label = z.string().transform(toLabel);

export const $webUrl = z.url({ protocol: /^https?$/ });

/** A field that may be missing or null. */
export const optional = <Schema extends z.ZodType>(schema: Schema) =>
  schema.nullish().transform(value => value ?? undefined);

/** A list that is empty when it is missing or null. One bad member fails it. */
export const optionalList = <Schema extends z.ZodType>(schema: Schema) =>
  z
    .array(schema)
    .nullish()
    .transform(list => list ?? []);

/** A field that the app can do without: when it can't be read, it counts as missing. */
export const dispensable = <Schema extends z.ZodType>(schema: Schema) =>
  optional(schema).catch(({ issues }) => {
    Log.error('Parsing error', issues);
    return undefined;
  });

/** The members that have the schema's form, in order. Anything but a list gives none. */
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

/** A list that a bad member doesn't spoil: it is logged and left out. */
export const $validItems = <Schema extends z.ZodType>(schema: Schema) =>
  z.array(z.unknown()).transform(list => $safeArray(list, schema, true));

/** A record that a bad member doesn't spoil. */
export const $validEntries = <Schema extends z.ZodType>(schema: Schema) =>
  z
    .record(z.string(), z.unknown())
    .transform(
      record =>
        Object.fromEntries(
          $safeArray(Object.entries(record), z.tuple([z.string(), schema]), true),
        ) as Record<string, z.output<Schema>>,
    );

/** The same list, and empty when it is missing or null. */
export const $optionalValidItems = <Schema extends z.ZodType>(schema: Schema) =>
  $validItems(schema)
    .nullish()
    .transform(list => list ?? []);
