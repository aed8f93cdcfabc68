/*
 * Builds the tags by which RTK Query finds the queries to refetch. A loaded list provides a `LIST`
 * tag and one tag for each item; a failed one provides an error tag instead of the item tags, for
 * the last two functions of `cacher` to invalidate.
 */
import type { WalletManagerApiTag } from './walletManagerApi';

type Id = string | number;
type Tag = WalletManagerApiTag | { type: WalletManagerApiTag; id: Id };

const list = (type: WalletManagerApiTag): Tag => ({ type, id: 'LIST' });

/** Tags a failed list, so that it can be refetched once the cause is gone. */
export function concatErrorCache(tags: readonly Tag[], error?: unknown): Tag[] {
  // A status may also be text, such as `'FETCH_ERROR'`, or be missing; both count as unknown
  // errors.
  const isUnauthorized =
    typeof error === 'object' && error !== null && 'status' in error && error.status === 401;
  return [...tags, isUnauthorized ? 'UNAUTHORIZED' : 'UNKNOWN_ERROR'];
}

/** Values for the `providesTags` and `invalidatesTags` of endpoints. */
export const cacher = {
  defaultTags: ['UNAUTHORIZED', 'UNKNOWN_ERROR'],
  // Items `[{ id: 7 }]` give the ids `'LIST'` and 7. An empty list is still a success and gets
  // `LIST` alone.
  providesList:
    (type: WalletManagerApiTag) =>
    (items?: readonly { id: Id }[], error?: unknown): Tag[] =>
      items
        ? [list(type), ...items.map(({ id }) => ({ type, id }))]
        : concatErrorCache([list(type)], error),
  invalidatesList: (type: WalletManagerApiTag) => (): Tag[] => [list(type)],
  cacheByIdArg:
    (type: WalletManagerApiTag) =>
    (_result: unknown, _error: unknown, id: Id): Tag[] => [{ type, id }],
  cacheByIdArgProperty:
    (type: WalletManagerApiTag) =>
    (_result: unknown, _error: unknown, { id }: { id: Id }): Tag[] => [{ type, id }],
  invalidatesUnauthorized: () => (): Tag[] => ['UNAUTHORIZED'],
  invalidatesUnknownErrors: () => (): Tag[] => ['UNKNOWN_ERROR'],
} as const;
