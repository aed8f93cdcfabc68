import { findKnownAsset } from 'app/holdings/findKnownAsset';
import type { TxRequest } from '../requests/TxRequest';
import type { Exposure, RequestReading } from './reviewRequest';

/** What a transaction gives away, as its own data say it. */
export function readTokenCall(request: TxRequest): RequestReading {
  const { to, value = '0', data = '0x' } = request;
  const payment = BigInt(value) > 0n ? value : undefined;
  const isCall = data.length > '0x'.length;
  const call = isCall ? to && readCall(request, data.toLowerCase()) : { recipient: to };
  return { isWhole: Boolean(call), payment, assetsDiffs: [], exposures: [], ...call };
}

interface Allowance extends Pick<Exposure, 'approvalForAll' | 'revokes'> {
  /** Both as the call has them, unless it says otherwise. */
  spender?: string;
  token?: string;
  itemId?: bigint;
  approval?: bigint;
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
  const expose = ({
    spender = addressAt(0),
    token = to,
    itemId,
    approval,
    approvalForAll = false,
    revokes,
  }: Allowance) => ({
    exposures: [
      {
        address: spender,
        approval: approval?.toString(),
        approvalForAll,
        revokes,
        asset: { address: token, itemIds: itemId === undefined ? undefined : [String(itemId)] },
      },
    ],
  });

  switch (data.slice(2, 10)) {
    case 'a9059cbb': // transfer(to, amount)
    case '1296ee62': // transferAndCall(to, amount)
    case '4000aea0': // transferAndCall(to, amount, data)
    case '9bd9bbc6': // send(to, amount, data)
      return send(addressAt(0), numberAt(32));
    case '23b872dd': // transferFrom(from, to, amount or id)
      // Of what no list knows, the wallet's question to the contract decides whether it is an id.
      return standard && !isNft
        ? send(addressAt(32), numberAt(64))
        : send(addressAt(32), isNft ? 1n : undefined, [numberAt(64)]);
    case '42842e0e': // safeTransferFrom(from, to, id)
    case 'b88d4fde': // safeTransferFrom(from, to, id, data)
      return send(addressAt(32), 1n, [numberAt(64)], 0);
    case 'f242432a': // safeTransferFrom(from, to, id, amount, data)
      return send(addressAt(32), numberAt(96), [numberAt(64)], 0);
    case '2eb2c2d6': {
      // safeBatchTransferFrom(from, to, ids, amounts, data)
      const amounts = listAt(96);
      // Any number of pieces of which none goes could stand before the others.
      const ids = listAt(64).filter((_, index) => amounts[index] !== 0n);
      const sum = amounts.reduce((total, amount) => total + amount, 0n);
      return send(addressAt(32), sum, [...new Set(ids)], 0);
    }
    case '095ea7b3': // approve(spender, amount or id)
      return isNft
        ? expose({ approval: 1n, itemId: numberAt(32) })
        : expose({ approval: numberAt(32), revokes: numberAt(32) ? undefined : 'amount' });
    case '39509351': // increaseAllowance(spender, amount)
    case 'd73dd623': // increaseApproval(spender, amount)
    case '3177029f': // approveAndCall(spender, amount)
    case 'cae9ca51': // approveAndCall(spender, amount, data)
      return expose({ approval: numberAt(32) });
    case '87517c45': // approve(token, spender, amount, end), of a contract that may take many tokens
      return expose({ token: addressAt(0), spender: addressAt(32), approval: numberAt(64) });
    case 'a22cb465': // setApprovalForAll(spender, isApproved)
      return expose(numberAt(32) ? { approvalForAll: true } : { revokes: 'everything' });
    case '959b8c3f': // authorizeOperator(spender)
      return expose({ approvalForAll: true });
    // Some of the largest tokens have these. Elsewhere they may do anything.
    case 'b753a98c': // push(to, amount)
      return isToken ? send(addressAt(0), numberAt(32)) : undefined;
    case 'bb35783b': // move(from, to, amount)
      return isToken ? send(addressAt(32), numberAt(64)) : undefined;
    case 'daea85c5': // approve(spender)
      return isToken ? expose({ approvalForAll: true }) : undefined;
    default:
      return undefined;
  }
}
