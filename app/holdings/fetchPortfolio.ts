import type { FetchArgs } from '@reduxjs/toolkit/query';
import { findNetwork, getChainConfigById, isProxyChainConfigId } from 'app/chains/state/readChains';
import type { EntitySet } from 'app/core/api/entitySet';
import { $safeArray, optional, optionalList } from 'app/core/api/fields';
import appLabels from 'app/design-system/labels/appLabels';
import { z } from 'zod';
import type { HoldingsQuery } from './holdingsQuery';

// Requests to the server for holdings, and the toasts that are shown when they fail.

const label = appLabels.holdingsErrors;

export const PROXY = '/proxy/v3';

const $answer = z.object({
  data: optional(z.object({ items: optionalList(z.unknown()) })),
  chain_errors: z.unknown().optional(),
});

export type BaseQuery = (
  request: FetchArgs,
) => PromiseLike<{ data?: unknown; error?: unknown }> | { data?: unknown; error?: unknown };

/**
 * Fetches the account's assets from the server. Custom networks are left out, because the server doesn't know them.
 * `chainErrors` names the networks that the server couldn't read.
 */
export async function fetchPortfolio(
  baseQuery: BaseQuery,
  list: string,
  { refetch, chain_config_ids, ...question }: HoldingsQuery & { token_standards?: string[] },
): Promise<{ items: unknown[]; chainErrors?: unknown }> {
  const chain_ids = chain_config_ids
    .filter(isProxyChainConfigId)
    .flatMap(id => getChainConfigById(id)?.chainId ?? []);
  if (chain_ids.length === 0) return { items: [] };
  const url = `${PROXY}/public/portfolio/${list}`;
  const { data, error } = await baseQuery({
    url,
    method: 'POST',
    body: { ...question, chain_ids },
  });
  if (error) throw error;
  const answer = $answer.parse(data);
  return { items: answer.data?.items ?? [], chainErrors: answer.chain_errors };
}

/** The chain IDs of the networks that are missing from a response. */
export const listUnreachableChains = (chainErrors: unknown): number[] =>
  $safeArray(chainErrors, z.object({ chain_id: z.number() })).map(({ chain_id }) => chain_id);

/**
 * The last known assets of the networks that are missing from a response. Without them, assets would vanish from the
 * list while their network doesn't respond.
 */
export function findLastKnown<Asset extends { chainId: number; isCustom?: boolean }>(
  last: EntitySet<Asset> | undefined,
  chainErrors: unknown,
): Asset[] {
  const silent = listUnreachableChains(chainErrors);
  return last?.items.filter(it => !it.isCustom && silent.includes(it.chainId)) ?? [];
}

const $chainError = z.object({ chain_id: z.number() }).transform(({ chain_id }) => {
  const config = findNetwork(chain_id);
  return config ? `(${config.displayName}) ${label.silentChain}` : label.silentChain;
});

/** One message per network that is missing from a response. The server's own messages are ignored. */
export const compactPortfolioChainError = (chainErrors: unknown): string[] =>
  $safeArray(chainErrors, $chainError, true);

const TOAST_MS = 5000;

export function warnOfChainErrors(chainErrors: unknown): void {
  if (!Array.isArray(chainErrors) || chainErrors.length === 0) return;
  const content = compactPortfolioChainError(chainErrors).join('\n\n') || label.unknown;
  Toast.arise({ content, intent: 'warning', duration: TOAST_MS });
}

export const warnOfFailure = (content: string, intent: 'danger' | 'warning' = 'danger'): void =>
  Toast.arise({ content, intent, duration: TOAST_MS });
