/*
 * Traces an unsent transaction on the chain and turns the trace into the answer of a scan. A
 * failed request and a reverted call both end in the same error shape. Otherwise the effects that
 * involve the account are joined with their asset descriptions and split into transfers and
 * approvals, which fill the rest of the answer. `tellKind` gets the unfiltered effects, because it
 * filters them itself.
 */
import { formatUnits, getAddress, toQuantity } from 'ethers';
import type { Chain } from '../../../chains/Chain.ts';
import { type Asset, describeAssets, withAssets } from './describeAssets.ts';
import { type CallFrame, isPartOf, listEffects, TRACER } from './listEffects.ts';
import { tellKind } from './tellKind.ts';

interface Transaction {
  readonly to?: string | null;
  readonly value?: string;
  readonly data?: string;
}

/** Simulates a transaction on the chain, and returns its effects on the user's assets. */
export async function simulateTransaction(
  chain: Chain,
  from: string,
  { to, value, data }: Transaction,
  origin: string,
) {
  // An empty `value` counts as zero too, hence `||` and not `??`.
  const transaction = { from, to, value: toQuantity(value || 0), data: data || '0x' };
  const refuse = (reason: string) => ({
    status: 'error',
    error: reason,
    error_details: { code: 'GENERAL_REVERT', account_address: from },
  });
  let call: CallFrame;
  try {
    call = (await chain.call('debug_traceCall', transaction, 'latest', TRACER)) as CallFrame;
  } catch (error) {
    return refuse((error as Error).message);
  }
  // A revert doesn't throw: the trace arrives normally and carries the error in its top frame, so
  // the `catch` above can't see it.
  if (call.error) return refuse(call.revertReason ?? call.error);

  // The comparisons with `to` and `from` below are case-sensitive, so the account needs its
  // checksum form.
  const account = getAddress(from);
  const effects = listEffects(call);
  const own = withAssets(
    effects.filter(effect => isPartOf(effect, account)),
    await describeAssets(chain, effects, origin),
  );
  const transfers = own.filter(it => it.type === 'transfer');
  const approvals = own.filter(it => it.type === 'approval');
  const { kind, label } = tellKind(account, call, effects);
  return {
    status: 'success',
    tx_kind: kind,
    tx_label: label,
    assets_diffs: [...Map.groupBy(transfers, it => it.asset)].map(([asset, moved]) => ({
      asset_type: asset.standard,
      asset: toWire(asset),
      in: moved.filter(it => it.to === account).map(it => toValue(asset, it.amount)),
      out: moved.filter(it => it.from === account).map(it => toValue(asset, it.amount)),
    })),
    exposures: approvals.map(({ asset, spender, amount }) => ({
      type: asset.standard,
      asset: toWire(asset),
      spenders: [
        amount === undefined
          ? { address: spender, approval_for_all: true }
          : { address: spender, approval: `${amount}` },
      ],
    })),
    traces: transfers.map(({ asset, to: to_address }) => ({ to_address, asset: toWire(asset) })),
  };
}

/**
 * With 3 decimals and a price of 2, the amount 1500n gives the raw value "1500", the value "1.5"
 * and the USD value "3". An unknown price gives null, not zero.
 */
function toValue({ decimals, usdPrice }: Asset, amount: bigint) {
  const value = formatUnits(amount, decimals);
  const usd_value = usdPrice === undefined ? null : `${Number(value) * usdPrice}`;
  return { raw_value: `${amount}`, value, usd_value };
}

/**
 * For a native asset the spread of `false` adds nothing, so the result has no `address` key.
 */
const toWire = ({ standard, address, decimals, logo, name, symbol }: Asset) => ({
  type: standard,
  decimals,
  logo_url: logo,
  name,
  symbol,
  ...(standard !== 'native' && { address }),
});
