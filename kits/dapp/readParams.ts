import { isAddress } from '../chains';
import { invalidParams } from './RpcError';

/** A transaction as a dApp asks for it. Amounts are wei as decimal text. */
export interface DappTransaction {
  chainId: number;
  from: string;
  /** None when a contract is made. */
  to?: string;
  value?: string;
  data?: string;
  gasLimit?: string;
  nonce?: number;
}

/** A request's parameters in a row, whatever else was sent. */
export const listParams = (params: unknown): unknown[] => (Array.isArray(params) ? params : []);

export function readAddress(value: unknown, what = 'an address'): string {
  if (typeof value === 'string' && isAddress(value)) return value;
  throw invalidParams(`The request lacks ${what}`);
}

/**
 * Who is to sign a `personal_sign`, and what. Many dApps name the account first, as `eth_sign` has it, and most wallets
 * take both.
 */
export function readPersonalSign([message, address]: unknown[]): [
  address: unknown,
  message: unknown,
] {
  const isTurned = isAccount(message) && !isAccount(address);
  return isTurned ? [message, address] : [address, message];
}

const isAccount = (value: unknown) => typeof value === 'string' && isAddress(value);

/** Whether a text holds bytes. Phones give up on long texts when an expression repeats a group. */
export const isBytes = (value: unknown): value is string =>
  typeof value === 'string' && value.length % 2 === 0 && /^0x[\da-f]*$/i.test(value);

/** Some dApps send an empty text for what they leave out. */
const isLeftOut = (value: unknown) => value === undefined || value === null || value === '';

/** JSON-RPC writes numbers as hexadecimal text. Some dApps send them plain. None has more than 256 bits. */
export function readQuantity(value: unknown, what: string): bigint | undefined {
  if (isLeftOut(value)) return undefined;
  const isText = typeof value === 'string' && /^(0x[\da-f]{1,64}|\d{1,77})$/i.test(value);
  const isNumber = typeof value === 'number' && Number.isSafeInteger(value) && value >= 0;
  if (isText || isNumber) return BigInt(value);
  // An empty quantity is how some write zero.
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

/** Members that change what a transaction does, and that the wallet doesn't send. */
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
  // Whoever makes a contract may also name an empty recipient.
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
    // None is meant by 0, which no chain would take.
    gasLimit: gasLimit ? gasLimit.toString() : undefined,
    nonce: readInteger(request.nonce, 'nonce'),
  };
}

/** Both names are in use for the same thing. */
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
