import { Interface, type LogDescription } from 'ethers';
import type { Chain } from '../../chains/Chain.ts';

const transfers = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 indexed tokenId)',
  'event TransferSingle(address indexed operator, address indexed from, address indexed to, uint256 id, uint256 value)',
  'event TransferBatch(address indexed operator, address indexed from, address indexed to, uint256[] ids, uint256[] amounts)',
]);

interface Log {
  readonly address: string;
  readonly topics: string[];
  readonly data: string;
}

/** How many pieces of each token the owners hold, by collection in lower case: what all transfers add up to. */
export async function readCollectibles(
  chain: Chain,
  owners: readonly string[],
): Promise<Map<string, Map<bigint, bigint>>> {
  const address = chain.plan.collections.map(collection => collection.address);
  const logs = (await chain.call('eth_getLogs', { address, fromBlock: '0x0' })) as Log[];
  const wanted = new Set(owners.map(owner => owner.toLowerCase()));
  const held = new Map(address.map(it => [it.toLowerCase(), new Map<bigint, bigint>()]));
  for (const log of logs) {
    const transfer = transfers.parseLog(log);
    const pieces = held.get(log.address.toLowerCase());
    if (!transfer || !pieces) continue;
    const { from, to } = transfer.args;
    const sign = BigInt(wanted.has(to.toLowerCase())) - BigInt(wanted.has(from.toLowerCase()));
    for (const [id, amount] of listMoved(transfer)) {
      pieces.set(id, (pieces.get(id) ?? 0n) + sign * amount);
    }
  }
  for (const pieces of held.values()) {
    for (const [id, amount] of pieces) if (amount === 0n) pieces.delete(id);
  }
  return held;
}

function listMoved({ name, args }: LogDescription): [id: bigint, amount: bigint][] {
  if (name === 'Transfer') return [[args.tokenId, 1n]];
  if (name === 'TransferSingle') return [[args.id, args.value]];
  return [...args.ids].map((id, index) => [id, args.amounts[index]]);
}
