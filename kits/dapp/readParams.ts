import { isAddress } from '../chains';
import { invalidParams } from './RpcError';

/** A transaction that a dApp requests. `value` is in wei, as decimal text. */
export interface DappTransaction {
  chainId: number;
  from: string;
  /** `undefined` if the transaction creates a contract. */
  to?: string;
  value?: string;
  data?: string;
  gasLimit?: string;
  nonce?: number;
}

/** The parameters, or an empty list if the dApp sent anything but a list. */
export const listParams = (params: unknown): unknown[] => (Array.isArray(params) ? params : []);

export function readAddress(value: unknown, what = 'an address'): string {
  if (typeof value === 'string' && isAddress(value)) return value;
  throw invalidParams(`The request lacks ${what}`);
}

/**
 * Returns the account and the message of a `personal_sign` request. Many dApps send the account first, as for
 * `eth_sign`, so both orders are accepted.
 */
export function readPersonalSign([message, address]: unknown[]): [
  address: unknown,
  message: unknown,
] {
  const isTurned = isAccount(message) && !isAccount(address);
  return isTurned ? [message, address] : [address, message];
}

const isAccount = (value: unknown) => typeof value === 'string' && isAddress(value);

/**
 * Whether a text is the hexadecimal form of whole bytes. The length is checked separately, because a repeated group in
 * the pattern fails on long texts on phones.
 */
export const isBytes = (value: unknown): value is string =>
  typeof value === 'string' && value.length % 2 === 0 && /^0x[\da-f]*$/i.test(value);

/** Some dApps send an empty text for a missing field. */
const isLeftOut = (value: unknown) => value === undefined || value === null || value === '';

/**
 * JSON-RPC sends numbers as hexadecimal text, but some dApps send decimal text or plain numbers. The limit is 256 bits.
 */
export function readQuantity(value: unknown, what: string): bigint | undefined {
  if (isLeftOut(value)) return undefined;
  const isText = typeof value === 'string' && /^(0x[\da-f]{1,64}|\d{1,77})$/i.test(value);
  const isNumber = typeof value === 'number' && Number.isSafeInteger(value) && value >= 0;
  if (isText || isNumber) return BigInt(value);
  // Some dApps write zero as "0x".
  if (value === '0x') return 0n;
  throw invalidParams(`"${what}" is no number`);
}

function readInteger(value: unknown, what: string): number | undefined {
  const quantity = readQuantity(value, what);
  if (quantity === undefined) return undefined;
  if (quantity > Number.MAX_SAFE_INTEGER) throw invalidParams(`"${what}" is too large`);
  return Number(quantity);
}

export function readChainId(params: unknown): number {
  const chainId = readInteger(toRecord(params).chainId, 'chainId');
  if (chainId === undefined) throw invalidParams('The request lacks its chain');
  return chainId;
}

/** Fields that change what a transaction does. The wallet can't send them, so it rejects such requests. */
const UNSENDABLE = ['authorizationList', 'blobVersionedHashes', 'blobs'];

export function readTransaction(
  value: unknown,
  chainId: number,
  sender: string | undefined,
): DappTransaction {
  const request = toRecord(value);
  const unsendable = UNSENDABLE.find(name => !isLeftOut(request[name]));
  if (unsendable) throw invalidParams(`The wallet sends no "${unsendable}"`);
  const wanted = readQuantity(request.chainId, 'chainId');
  if (wanted !== undefined && wanted !== BigInt(chainId)) {
    throw invalidParams('The transaction is for another chain');
  }
  const from = readAddress(isLeftOut(request.from) ? sender : request.from, 'the sender');
  // To create a contract, some dApps send "0x" as the recipient.
  const isToNobody = isLeftOut(request.to) || request.to === '0x';
  const to = isToNobody ? undefined : readAddress(request.to, 'the recipient');
  const data = readCall(request);
  if (!to && (!data || data === '0x')) throw invalidParams('The transaction leads nowhere');
  const gasLimit = readQuantity(request.gasLimit ?? request.gas, 'gas');
  return {
    chainId,
    from: from.toLowerCase(),
    to: to?.toLowerCase(),
    value: readQuantity(request.value, 'value')?.toString(),
    data,
    // 0 means that the dApp sets no limit: no chain would accept it.
    gasLimit: gasLimit ? gasLimit.toString() : undefined,
    nonce: readInteger(request.nonce, 'nonce'),
  };
}

/** `data` and `input` are two names for the same field. */
function readCall({ data, input }: Record<string, unknown>): string | undefined {
  const [call, other = call] = [data, input].filter(value => !isLeftOut(value));
  if (call === undefined) return undefined;
  if (!isBytes(call)) throw invalidParams('"data" is no hexadecimal text');
  if (call !== other) throw invalidParams('"data" and "input" differ');
  return call;
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export function toRecord(value: unknown): Record<string, unknown> {
  if (isRecord(value)) return value;
  throw invalidParams('The request lacks its parameters');
}
