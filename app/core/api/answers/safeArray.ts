import { z } from 'zod';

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

/** The same, and empty when it is missing or null. */
export const $optionalValidItems = <Schema extends z.ZodType>(schema: Schema) =>
  $validItems(schema)
    .nullish()
    .transform(list => list ?? []);
