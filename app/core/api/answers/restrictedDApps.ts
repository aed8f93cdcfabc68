import { z } from 'zod';
import { $optionalValidItems } from './safeArray';

const $hostName = z.url().transform(url => new URL(url).hostname);
const $list = z.object({ data: $optionalValidItems($hostName) });

/** The host names of the sites that the wallet doesn't open. */
export function getRestrictedDAppTransform(body: unknown): string[] {
  const list = $list.safeParse(body);
  if (list.success) return list.data.data;
  Log.error('getRestrictedDAppTransform error', list.error);
  return [];
}
