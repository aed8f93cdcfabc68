import { z } from 'zod';
import { optionalList } from './fields';
import { $safeArray } from './safeArray';

const $list = z.object({ data: optionalList(z.unknown()) });
const $hostName = z.url().transform(url => new URL(url).hostname);

/** The host names of the sites that the wallet doesn't open. */
export function getRestrictedDAppTransform(body: unknown): string[] {
  const list = $list.safeParse(body);
  if (list.success) return $safeArray(list.data.data, $hostName, true);
  Log.error('getRestrictedDAppTransform error', list.error);
  return [];
}
