/**
 * Walks each pointer to the parent of its target, then changes that parent. All of `set` is
 * applied before `remove`, and each pointer sees the value as the earlier edits left it.
 */
type Edits = { readonly set?: Record<string, unknown>; readonly remove?: readonly string[] };

/** Edits a parsed JSON value in place, by JSON pointer. Throws if a pointer's parent is missing. */
export function editJson(value: unknown, { set = {}, remove = [] }: Edits): void {
  for (const [pointer, replacement] of Object.entries(set)) {
    const { parent, key } = findPlace(value, pointer);
    if (Array.isArray(parent) && key === '-') parent.push(replacement);
    else Object.assign(parent, { [key]: replacement });
  }
  for (const pointer of remove) {
    const { parent, key } = findPlace(value, pointer);
    // Later items move up: removing `/0` and then `/1` from [a, b, c] leaves [b].
    if (Array.isArray(parent)) parent.splice(Number(key), 1);
    else Reflect.deleteProperty(parent, key);
  }
}

function findPlace(value: unknown, pointer: string): { parent: object; key: string } {
  // `~1` is decoded first, so that `~01` becomes `~1` and not `/`.
  const keys = pointer
    .split('/')
    .slice(1)
    .map(key => key.replaceAll('~1', '/').replaceAll('~0', '~'));
  const key = keys.pop() ?? '';
  let parent = value;
  for (const step of keys) parent = (parent as Record<string, unknown> | undefined)?.[step];
  if (typeof parent !== 'object' || parent === null) {
    throw new Error(`The response has no place for ${pointer}`);
  }
  return { parent, key };
}
