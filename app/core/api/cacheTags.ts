import type { WalletManagerApiTag } from './walletManagerApi';

type Tag = WalletManagerApiTag | { type: WalletManagerApiTag; id: string | number };

/** Marks a failed list, so that it can be asked for again once the cause is gone. */
export function concatErrorCache(tags: readonly Tag[], error?: unknown): Tag[] {
  const isUnauthorized =
    typeof error === 'object' && error !== null && 'status' in error && error.status === 401;
  return [...tags, isUnauthorized ? 'UNAUTHORIZED' : 'UNKNOWN_ERROR'];
}
