import { isPlainObject } from '@reduxjs/toolkit';
import type { networkMoved } from './walletEvents';

/**
 * Matches what follows a network's RPC URL in the id of an asset. Without this check, the longer URL of another network
 * could match, too.
 */
const ASSET = /^_0x[\da-f]{40}(_|$)/i;

/** Replaces the network's old RPC URL with its new one in the ids of its assets. */
export function moveAssetIds<Data>(
  data: Data,
  { from: { rpcUrl: from }, to: { rpcUrl: to } }: ReturnType<typeof networkMoved>['payload'],
): Data {
  const move = (text: string) => {
    const asset = text.startsWith(from) ? text.slice(from.length) : '';
    return ASSET.test(asset) ? to + asset : text;
  };
  const walk = (value: unknown): unknown => {
    if (typeof value === 'string') return move(value);
    if (Array.isArray(value)) return value.map(walk);
    if (!isPlainObject(value)) return value;
    const members = Object.entries(value).map(([name, member]) => [move(name), walk(member)]);
    return Object.fromEntries(members);
  };
  return walk(data) as Data;
}
