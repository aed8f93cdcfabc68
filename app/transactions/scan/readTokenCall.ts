import { findKnownAsset } from 'app/holdings/findKnownAsset';
import { findTokenCall } from 'kits/chains/tokenCalls';
import type { TxRequest } from '../requests/TxRequest';
import { type RequestReading, UNLIMITED_ALLOWANCE } from './reviewRequest';

/** What a transaction gives away, as its own data say it. */
export function readTokenCall(request: TxRequest): RequestReading {
  const { from, to, value = '0', data = '0x' } = request;
  const isCall = data.length > '0x'.length;
  const call = isCall ? to && readCall(request, data.toLowerCase()) : { recipient: to };
  const told = { isUnderstood: Boolean(call), assetsDiffs: [], exposures: [], ...call };
  const isToOneself = to.toLowerCase() === from.toLowerCase();
  if (BigInt(value) === 0n || isToOneself) return told;
  const payment = { address: NativeTokenAddress, rawValue: value, direction: 'out' as const };
  return { ...told, assetsDiffs: [payment, ...told.assetsDiffs] };
}

interface Allowance {
  /** Both as the call has them, unless it says otherwise. */
  spender?: string;
  token?: string;
  itemId?: bigint;
  decimals?: number;
}

/**
 * Reads as the contract does, whatever stands before an address or behind the last value: what is missing at
 * the end is zero.
 */
function readCall({ chainId, from, to }: TxRequest, data: string) {
  const wordAt = (byte: number) => data.slice(10 + 2 * byte, 74 + 2 * byte).padEnd(64, '0');
  const addressAt = (byte: number) => `0x${wordAt(byte).slice(24)}`;
  const numberAt = (byte: number) => BigInt(`0x${wordAt(byte)}`);
  /** The place of the list is told there. */
  const listAt = (byte: number) => {
    const start = Number(numberAt(byte));
    const end = Math.min(start + 32 * Number(numberAt(start)), data.length / 2);
    const list: bigint[] = [];
    for (let place = start; place < end; place += 32) list.push(numberAt(place + 32));
    return list;
  };

  const standard = findKnownAsset(chainId, to)?.standard;
  const isNft = standard === 'erc721';
  const isToken = standard === 'erc20';
  const send = (recipient: string, amount?: bigint, ids?: bigint[], decimals?: number) => {
    const sent = {
      address: to,
      rawValue: amount?.toString(),
      itemIds: ids?.map(String),
      decimals,
      direction: 'out' as const,
    };
    return { recipient, assetsDiffs: recipient === from.toLowerCase() ? [] : [sent] };
  };
  const expose = (
    approval: bigint,
    { spender = addressAt(0), token = to, itemId, decimals }: Allowance = {},
  ) => {
    const itemIds = itemId === undefined ? undefined : [String(itemId)];
    const asset = { address: token, decimals, itemIds };
    return { exposures: [{ address: spender, approval: approval.toString(), asset }] };
  };

  /** Of a vault's token. What its owner gets for it, the scan tells. */
  const redeem = (amount?: bigint) =>
    addressAt(32) === from.toLowerCase() ? undefined : send(addressAt(32), amount);

  const call = findTokenCall(data);
  switch (call) {
    case 'transfer(address,uint256)':
    case 'transferAndCall(address,uint256)':
    case 'transferAndCall(address,uint256,bytes)':
    case 'send(address,uint256,bytes)':
      return send(addressAt(0), numberAt(32));
    case 'transferFrom(address,address,uint256)':
      // Of what no list knows, the wallet's question to the contract decides whether it is an id.
      return standard && !isNft
        ? send(addressAt(32), numberAt(64))
        : send(addressAt(32), isNft ? 1n : undefined, [numberAt(64)]);
    case 'safeTransferFrom(address,address,uint256)':
    case 'safeTransferFrom(address,address,uint256,bytes)':
      return send(addressAt(32), 1n, [numberAt(64)], 0);
    case 'safeTransferFrom(address,address,uint256,uint256,bytes)':
      return send(addressAt(32), numberAt(96), [numberAt(64)], 0);
    case 'safeBatchTransferFrom(address,address,uint256[],uint256[],bytes)': {
      const amounts = listAt(96);
      // Any number of pieces of which none goes could stand before the others.
      const ids = listAt(64).filter((_, index) => amounts[index] !== 0n);
      const sum = amounts.reduce((total, amount) => total + amount, 0n);
      return send(addressAt(32), sum, [...new Set(ids)], 0);
    }
    case 'redeem(uint256,address,address)':
      return redeem(numberAt(0));
    case 'withdraw(uint256,address,address)':
      // Its number counts what the vault pays, not the vault's own token.
      return redeem();
    case 'approve(address,uint256)':
      // Of a collection the number is a piece's, which has one taker at most. Naming nobody takes it back.
      return isNft
        ? expose(BigInt(addressAt(0)) ? 1n : 0n, { itemId: numberAt(32) })
        : expose(numberAt(32));
    case 'increaseAllowance(address,uint256)':
    case 'increaseApproval(address,uint256)':
    case 'approveAndCall(address,uint256)':
    case 'approveAndCall(address,uint256,bytes)':
      return expose(numberAt(32));
    case 'approve(address,address,uint160,uint48)':
      return expose(numberAt(64), { token: addressAt(0), spender: addressAt(32) });
    case 'setApprovalForAll(address,bool)':
      return expose(numberAt(32) ? UNLIMITED_ALLOWANCE : 0n, { decimals: 0 });
    case 'authorizeOperator(address)':
      return expose(UNLIMITED_ALLOWANCE);
    // Some of the largest tokens have these. Elsewhere they may do anything.
    case 'push(address,uint256)':
      return isToken ? send(addressAt(0), numberAt(32)) : undefined;
    case 'move(address,address,uint256)':
      return isToken ? send(addressAt(32), numberAt(64)) : undefined;
    case 'approve(address)':
      return isToken ? expose(UNLIMITED_ALLOWANCE) : undefined;
    default:
      return call satisfies undefined;
  }
}
