import { findKnownAsset } from 'app/holdings/findKnownAsset';
import { findTokenCall } from 'kits/chains/tokenCalls';
import type { TxRequest } from '../requests/TxRequest';
import { type RequestReading, UNLIMITED_ALLOWANCE } from './reviewRequest';

/** Reads from a transaction's own data which assets it sends and which allowances it grants. */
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
  /** By default, the spender is the call's first parameter, and the token is the called contract. */
  spender?: string;
  token?: string;
  itemId?: bigint;
  decimals?: number;
}

/**
 * Decodes the call as the contract does. The 12 bytes before an address and any bytes after the last parameter are
 * ignored. Missing bytes at the end are zeros.
 */
function readCall({ chainId, from, to }: TxRequest, data: string) {
  const wordAt = (byte: number) => data.slice(10 + 2 * byte, 74 + 2 * byte).padEnd(64, '0');
  const addressAt = (byte: number) => `0x${wordAt(byte).slice(24)}`;
  const numberAt = (byte: number) => BigInt(`0x${wordAt(byte)}`);
  /** The parameter at `byte` is the offset of the list. */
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

  /**
   * For the shares of an ERC-4626 vault. If the vault pays the account itself, this returns `undefined`: only the scan
   * knows what comes in.
   */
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
      // For an unlisted contract, the number may be an amount or a token ID. It counts as an ID if the contract returns
      // no decimals.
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
      // IDs with an amount of 0 are left out. They could hide the NFTs that are really sent.
      const ids = listAt(64).filter((_, index) => amounts[index] !== 0n);
      const sum = amounts.reduce((total, amount) => total + amount, 0n);
      return send(addressAt(32), sum, [...new Set(ids)], 0);
    }
    case 'redeem(uint256,address,address)':
      return redeem(numberAt(0));
    case 'withdraw(uint256,address,address)':
      // The parameter is the amount that the vault pays out, not the number of its shares.
      return redeem();
    case 'approve(address,uint256)':
      // For an NFT collection, the number is a token ID. An NFT has at most one spender, and the zero address revokes
      // its allowance.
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
    // Only some large tokens have these methods. In another contract they may do anything.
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
