import { findKnownAsset } from 'app/holdings/findKnownAsset';
import type { TxRequest } from '../requests/TxRequest';
import type { RequestReading } from './reviewRequest';

/** What a transaction gives away, as its own data say it. */
export function readTokenCall(request: TxRequest): RequestReading {
  const { to, value = '0', data = '0x' } = request;
  const payment = BigInt(value) > 0n ? value : undefined;
  const isCall = data.length > '0x'.length;
  const call = isCall ? to && readCall(request, data.toLowerCase()) : { recipient: to };
  return { isWhole: Boolean(call), payment, assetsDiffs: [], exposures: [], ...call };
}

/**
 * Reads as the contract does, whatever stands before an address or behind the last value: what is missing at
 * the end is zero.
 */
function readCall({ chainId, from, to }: TxRequest, data: string) {
  const wordAt = (byte: number) => data.slice(10 + 2 * byte, 74 + 2 * byte).padEnd(64, '0');
  const addressAt = (byte: number) => `0x${wordAt(byte).slice(24)}`;
  const numberAt = (byte: number) => BigInt(`0x${wordAt(byte)}`);
  /** Of a list, whose place is told there. */
  const sumAt = (byte: number) => {
    const start = Number(numberAt(byte));
    const end = Math.min(start + 32 * Number(numberAt(start)), data.length / 2);
    let sum = 0n;
    for (let place = start; place < end; place += 32) sum += numberAt(place + 32);
    return sum;
  };

  const standard = findKnownAsset(chainId, to)?.standard;
  const isNft = standard === 'erc721';
  const send = (recipient: string, amount?: bigint, decimals?: number) => {
    const sent = { address: to, rawValue: amount?.toString(), decimals, direction: 'out' as const };
    return { recipient, assetsDiffs: recipient === from.toLowerCase() ? [] : [sent] };
  };
  const expose = (approval?: bigint, approvalForAll = false) => ({
    exposures: [
      {
        address: addressAt(0),
        approval: approval?.toString(),
        approvalForAll,
        asset: { address: to },
      },
    ],
  });

  switch (data.slice(2, 10)) {
    case 'a9059cbb': // transfer(to, amount)
      return send(addressAt(0), numberAt(32));
    case '23b872dd': // transferFrom(from, to, amount or id)
      return send(addressAt(32), isNft ? 1n : standard && numberAt(64));
    case '42842e0e': // safeTransferFrom(from, to, id)
    case 'b88d4fde': // safeTransferFrom(from, to, id, data)
      return send(addressAt(32), 1n, 0);
    case 'f242432a': // safeTransferFrom(from, to, id, amount, data)
      return send(addressAt(32), numberAt(96), 0);
    case '2eb2c2d6': // safeBatchTransferFrom(from, to, ids, amounts, data)
      return send(addressAt(32), sumAt(96), 0);
    case '095ea7b3': // approve(spender, amount or id)
      return expose(isNft ? 1n : numberAt(32));
    case '39509351': // increaseAllowance(spender, amount)
      return expose(numberAt(32));
    case 'a22cb465': // setApprovalForAll(spender, isApproved)
      return expose(undefined, numberAt(32) > 0n);
    default:
      return undefined;
  }
}
