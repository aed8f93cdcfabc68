/*
 * Turns a mined transaction into the record that one account sees in its history. The effects are
 * narrowed to that account and joined with known assets, then listed twice: `toMovement` writes
 * each transfer by itself, and `listDiffs` sums them per token. A failed transaction keeps its
 * attempted transfers but has no balance changes. Amounts in raw units leave as decimal strings,
 * since JSON has no bigint.
 */
import { formatEther, getAddress } from 'ethers';
import { type Asset, withAssets } from './describeAssets.ts';
import type { MinedTransaction } from './Ledger.ts';
import { isPartOf, nameMethod, type Transfer } from './listEffects.ts';
import { tellKind } from './tellKind.ts';

/** A transaction as one of its accounts sees it. */
export function toActivity(
  { hash, index, nonce, call, isFailed, effects, block, gas }: MinedTransaction,
  { account, chainId, assets }: { account: string; chainId: number; assets: Map<string, Asset> },
) {
  const own = withAssets(
    effects.filter(effect => isPartOf(effect, account)),
    assets,
  );
  const transfers = own.filter(it => it.type === 'transfer');
  const { kind, label } = tellKind(account, call, effects);
  return {
    index,
    tx_kind: kind,
    decoded_label: label,
    tx_hash: hash,
    chain_id: chainId,
    from_address: getAddress(call.from),
    to_address: call.to && getAddress(call.to),
    owner_address: account,
    raw_value: `${BigInt(call.value ?? 0)}`,
    nonce,
    transaction_fee_in_native: Number(formatEther(gas.used * gas.price)),
    receipt_status: isFailed ? 'failed' : 'succeed',
    block_info: {
      block_timestamp: block.timestamp,
      block_number: block.number,
      block_hash: block.hash,
    },
    gas_info: {
      gas_price_wei: `${gas.price}`,
      base_fee_wei: `${gas.baseFee}`,
      priority_fee_wei: `${gas.price - gas.baseFee}`,
      gas_used: `${gas.used}`,
      gas_limit: `${gas.limit}`,
    },
    contract_method: nameMethod(call.input),
    contract_approvals: own
      .filter(it => it.type === 'approval')
      .map(({ asset, owner, spender, amount }) => ({
        ...describe(asset),
        owner,
        spender,
        raw_amount: amount === undefined ? null : `${amount}`,
      })),
    token_transfers: transfers.map(transfer => toMovement(account, transfer)),
    balance_diffs: isFailed ? [] : listDiffs(account, transfers),
    is_native_tx: call.input === '0x',
  };
}

type Known = Transfer & { readonly asset: Asset };

/** The net change of each asset. */
function listDiffs(account: string, transfers: readonly Known[]) {
  // The token ID is part of the key, so two IDs of one ERC-1155 contract are never netted against
  // each other. Without an ID, the key ends in "undefined", which still groups correctly.
  const byToken = Map.groupBy(transfers, ({ token, tokenId }) => `${token} ${tokenId}`);
  return [...byToken.values()].flatMap(moved => {
    const [first] = moved;
    // Receiving 9 and sending 2 gives 7n. A transfer to oneself is added and subtracted, so it
    // leaves 0n and the asset is dropped below.
    const net = moved.reduce(
      (sum, { from, to, amount }) =>
        sum + (to === account ? amount : 0n) - (from === account ? amount : 0n),
      0n,
    );
    if (!first || net === 0n) return [];
    const direction = net > 0n ? 'in' : 'out';
    // The net amount and direction must follow the spread, because they replace those of the first
    // transfer. `from` and `to` remain the first transfer's, even if the group has several
    // counterparties.
    return { ...toMovement(account, first), raw_value: `${net > 0n ? net : -net}`, direction };
  });
}

/**
 * A transfer to oneself counts as "out", because only the sender is compared.
 */
const toMovement = (account: string, { asset, tokenId, from, to, amount }: Known) => ({
  ...describe(asset),
  from,
  to,
  token_id: tokenId === undefined ? null : `${tokenId}`,
  raw_value: `${amount}`,
  direction: from === account ? 'out' : 'in',
});

const describe = ({ address, standard, name, logo, symbol, decimals }: Asset) => ({
  token_address: address.toLowerCase(),
  token_standard: standard,
  name,
  logo,
  symbol,
  decimals,
});
