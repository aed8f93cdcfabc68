/*
 * Predicts the outcome of a transaction in two stages. It first runs the transaction as a call on
 * the latest block, and a failure there ends in an error answer. It then works out the asset
 * changes from the recipient, value and data alone, not from the result of the call. The tell
 * functions shape the answer for a send, an approval or a plain outflow, and share toAsset for the
 * token's details.
 */
import { formatUnits, Interface, MaxUint256, toQuantity } from 'ethers';
import type { Chain } from '../../chains/Chain.ts';
import { readTokens, type TokenDescription, toLogo } from './readTokens.ts';

interface Transaction {
  readonly to?: string | null;
  readonly value?: string;
  readonly data?: string;
}

const erc20 = new Interface([
  'function transfer(address to, uint256 value)',
  'function approve(address spender, uint256 value)',
]);

/** Tries a transaction on the chain and tells what it would do with the user's coins and ERC-20s. */
export async function simulateTransaction(
  chain: Chain,
  from: string,
  { to, value = '0x0', data = '0x' }: Transaction,
  origin: string,
) {
  try {
    // toQuantity strips leading zeros, as JSON-RPC quantities require: 0x01 becomes 0x1.
    await chain.call('eth_call', { from, to, value: toQuantity(value), data }, 'latest');
  } catch (error) {
    const error_details = { code: 'GENERAL_REVERT', account_address: from };
    return { status: 'error', error: (error as Error).message, error_details };
  }

  const [coin, ...tokens] = await readTokens(chain);
  // The first entry is taken as the native coin and kept out of the search. Without a recipient,
  // as when a contract is created, nothing matches.
  const token = tokens.find(({ address }) => address.toLowerCase() === to?.toLowerCase());
  // Gives null for a method other than the two in erc20, and the transaction then falls through to
  // the cases below.
  const call = token && erc20.parseTransaction({ data });
  if (call) {
    const [other, amount] = call.args as unknown as [string, bigint];
    const tell = call.name === 'approve' ? tellApproval : tellSend;
    return tell(token, other, amount, origin);
  }
  // Empty data means a plain payment, which counts as a send even if the value is 0.
  if (coin && data === '0x') return tellSend(coin, to, BigInt(value), origin);
  // Some other contract call: the only outflow that can be told is the coin sent along with it.
  const assets_diffs = coin && BigInt(value) > 0n ? [tellOutflow(coin, BigInt(value), origin)] : [];
  return { status: 'success', assets_diffs, tx_kind: 'generic' };
}

function tellSend(
  token: TokenDescription,
  recipient: string | null | undefined,
  amount: bigint,
  origin: string,
) {
  return {
    status: 'success',
    assets_diffs: [tellOutflow(token, amount, origin)],
    traces: [{ to_address: recipient, asset: toAsset(token, origin) }],
    tx_kind: 'send',
  };
}

function tellApproval(token: TokenDescription, spender: string, amount: bigint, origin: string) {
  // Only the exact maximum counts as unlimited. One unit less is written out as a number.
  const approval = amount === MaxUint256 ? 'unlimited' : formatUnits(amount, token.decimal);
  return {
    status: 'success',
    exposures: [
      {
        type: token.token_standard,
        asset: toAsset(token, origin),
        spenders: [{ address: spender, approval }],
      },
    ],
    tx_kind: 'approve',
  };
}

function tellOutflow(token: TokenDescription, amount: bigint, origin: string) {
  const value = formatUnits(amount, token.decimal);
  // A token without a price counts as worth 0. For example, 1500000 units with 6 decimals at a
  // price of 2 give the value 1.5 and the dollar value 3.
  const usd_value = `${Number(value) * (token.usdPrice ?? 0)}`;
  return {
    asset_type: token.token_standard,
    asset: toAsset(token, origin),
    in: [],
    out: [{ raw_value: `${amount}`, value, usd_value }],
  };
}

function toAsset(token: TokenDescription, origin: string) {
  return {
    type: token.token_standard,
    decimals: token.decimal,
    logo_url: toLogo(token, origin),
    name: token.name,
    symbol: token.symbol,
    ...(token.token_standard === 'erc20' && { address: token.address }),
  };
}
