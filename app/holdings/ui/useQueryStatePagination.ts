import { useMemo, useState } from 'react';

/** The beginning of a long list, which grows page by page. */
export function useQueryStatePagination<Item>(list: Item[] | undefined, pageSize = 8) {
  const [size, setSize] = useState(pageSize);
  const length = list?.length ?? 0;
  return useMemo(() => {
    const shown = list?.slice(0, size);
    const next = () => setSize(current => (current < length ? current + pageSize : current));
    const reset = () => setSize(pageSize);
    return [shown, { next, reset }] as const;
  }, [list, size, length, pageSize]);
}
