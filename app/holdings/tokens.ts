/*
 * Checks and converts the server's answers about tokens. List and single answers are unwrapped
 * from `data`, and each record gets the chain ID of the request before it is parsed as token info.
 */
import { optional, optionalList } from 'app/core/api/answers/fields';
import { $safeArray, $validItems } from 'app/core/api/answers/safeArray';
import { z } from 'zod';
import { $proxyTokenInfo, type ProxyTokenInfo } from './tokenInfo';

interface ChainArgument {
  chainId: number;
}

const $record = z.record(z.string(), z.unknown());
const $list = z.object({ data: optional(z.object({ items: optionalList(z.unknown()) })) });
const $single = z.object({ data: optional($record) });

/** The tokens of the chain that was asked for. */
export function getTokenListTransform(
  body: unknown,
  _meta: unknown,
  { chainId }: ChainArgument,
): ProxyTokenInfo[] {
  // An answer without data or items counts as an empty list.
  const items = $list.parse(body).data?.items ?? [];
  // The item is spread first, so that the chain asked for replaces a `chain_id` of its own.
  const $item = $record.transform(item => ({ ...item, chain_id: chainId })).pipe($proxyTokenInfo);
  return $safeArray(items, $item, true);
}

export const searchTokenByPatternTransform = getTokenListTransform;

export function searchTokenByAddressTransform(
  body: unknown,
  _meta: unknown,
  { chainId }: ChainArgument,
): ProxyTokenInfo | undefined {
  const { data } = $single.parse(body);
  // An empty object counts as no token, just like absent data.
  if (!data || Object.keys(data).length === 0) return undefined;
  // Throws if the record is invalid.
  return $proxyTokenInfo.parse({ ...data, chain_id: chainId });
}

const $contractToken = z.object({
  name: z.string(),
  symbol: z.string(),
  logo: optional(z.string()),
  contract_addresses: z.array(z.object({ chain_name: z.string(), address: z.string() })),
});

export type ContractToken = z.output<typeof $contractToken>;

export const $contractTokens = $validItems($contractToken);
