/*
 * Works out who holds which NFTs by replaying each collection's logs from the first block on,
 * instead of asking the contracts.
 */
import type { Chain } from '../../chains/Chain.ts';
import { type Log, readLog } from './transactions/listEffects.ts';

/** How many copies of each NFT the owners hold, by collection in lower case and token ID: the sum of all transfers. */
export async function readCollectibles(
  chain: Chain,
  owners: readonly string[],
): Promise<Map<string, Map<bigint, bigint>>> {
  const address = chain.plan.collections.map(collection => collection.address);
  const logs = (await chain.call('eth_getLogs', { address, fromBlock: '0x0' })) as Log[];
  const wanted = new Set(owners.map(owner => owner.toLowerCase()));
  const held = new Map(address.map(it => [it.toLowerCase(), new Map<bigint, bigint>()]));
  for (const log of logs) {
    const pieces = held.get(log.address.toLowerCase());
    for (const effect of readLog(log)) {
      if (effect.type !== 'transfer' || effect.tokenId === undefined) continue;
      const { from, to, tokenId, amount } = effect;
      // 1 for a piece received, -1 for one given away, and 0 if both sides or neither are among
      // the owners. Receiving 4 copies and sending 1 leaves 3.
      const sign = BigInt(wanted.has(to.toLowerCase())) - BigInt(wanted.has(from.toLowerCase()));
      pieces?.set(tokenId, (pieces.get(tokenId) ?? 0n) + sign * amount);
    }
  }
  // Callers take a map's size as the number of pieces held, so those given away must go.
  for (const pieces of held.values()) {
    for (const [id, amount] of pieces) if (amount === 0n) pieces.delete(id);
  }
  return held;
}
