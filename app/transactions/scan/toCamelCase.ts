/**
 * Renames snake case keys to camel case, both at runtime and in the types, so that `feature_id`
 * becomes `featureId` for the compiler as well.
 */
type CamelText<Text extends string> = Text extends `${infer Word}_${infer Rest}`
  ? `${Word}${Capitalize<CamelText<Rest>>}`
  : Text;

type CamelCased<Value> = Value extends readonly unknown[]
  ? Value
  : Value extends object
    ? { [Key in keyof Value as Key extends string ? CamelText<Key> : Key]: CamelCased<Value[Key]> }
    : Value;

/** Renames the keys of a record and of the records in it. Lists stay as they are. */
export function toCamelCase(text: string): string;
export function toCamelCase<Value extends object>(record: Value): CamelCased<Value>;
export function toCamelCase(value: string | object): unknown {
  if (typeof value === 'string') return toCamelText(value);
  return Object.fromEntries(
    Object.entries(value).map(([key, member]) => [
      toCamelText(key),
      isPlainRecord(member) ? toCamelCase(member) : member,
    ]),
  );
}

function toCamelText(text: string): string {
  // Underscores match nothing, so they only separate words. A text without Latin letters or digits
  // becomes empty.
  const words = text.match(/[A-Z]+[a-z]*|[a-z]+|\d+/g) ?? [];
  return words
    .map(word => word.toLowerCase())
    .map((word, index) => (index === 0 ? word : word.charAt(0).toUpperCase() + word.slice(1)))
    .join('');
}

/**
 * Lists and `null` have other tags, so `toCamelCase` copies them unchanged instead of taking them
 * apart.
 */
function isPlainRecord(value: unknown): value is object {
  return Object.prototype.toString.call(value) === '[object Object]';
}
