type Fields = Record<string, unknown>;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function isCollection(value: Fields): boolean {
  const { ids, entities } = value;
  return (
    Array.isArray(ids) && isRecord(entities) && ids.every(id => isRecord(entities[String(id)]))
  );
}

/** Whether a stored value has the same kind as the initial value, so that the app can use it. */
function fits(initial: unknown, stored: unknown): boolean {
  if (initial === undefined || initial === null) return true;
  if (Array.isArray(initial)) return Array.isArray(stored);
  if (!isRecord(initial)) return typeof stored === typeof initial;
  return isRecord(stored) && (!isCollection(initial) || isCollection(stored));
}

interface Fitted {
  fitting: Fields;
  isDamaged: boolean;
}

/**
 * Keeps the stored fields that fit and drops the others. With 2 levels, the fields are slices, and a damaged field
 * inside a slice doesn't drop the whole slice.
 */
export function fitStored(initial: Fields, stored: Fields, levels: 1 | 2): Fitted {
  const fitting: Fields = {};
  let isDamaged = false;
  for (const [name, value] of Object.entries(stored)) {
    const expected = initial[name];
    if (!fits(expected, value)) {
      isDamaged = true;
    } else if (levels === 2 && isRecord(expected) && isRecord(value)) {
      const inner = fitStored(expected, value, 1);
      fitting[name] = inner.fitting;
      isDamaged ||= inner.isDamaged;
    } else {
      fitting[name] = value;
    }
  }
  return { fitting, isDamaged };
}
