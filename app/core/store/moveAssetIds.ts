import { isPlainObject } from '@reduxjs/toolkit';
import type { networkMoved } from './walletEvents';

/** What follows the network's address in an asset's id. Another network's address may begin in the same way. */
const ASSET = /^_0x[\da-f]{40}(_|$)/i;

/** The same data with the ids that a network's assets have at its new address. */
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
