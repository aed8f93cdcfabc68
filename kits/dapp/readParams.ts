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

/** JSON-RPC writes numbers as hexadecimal text. Some dApps send them plain. */
export function readQuantity(value: unknown, what: string): bigint | undefined {
  if (value === undefined || value === null) return undefined;
  const isText = typeof value === 'string' && /^(0x[\da-f]+|\d+)$/i.test(value);
  const isNumber = typeof value === 'number' && Number.isSafeInteger(value) && value >= 0;
  if (isText || isNumber) return BigInt(value);
  // An empty quantity is how some write zero.
  if (value === '0x') return 0n;
  throw invalidParams(`"${what}" is no number`);
}

const DATA = /^0x([\da-f]{2})*$/i;

export function readTransaction(
  value: unknown,
  chainId: number,
  sender: string | undefined,
): DappTransaction {
  const request = toRecord(value);
  const wanted = readQuantity(request.chainId, 'chainId');
  if (wanted !== undefined && wanted !== BigInt(chainId)) {
    throw invalidParams('The transaction is for another chain');
  }
  const from = readAddress(request.from ?? sender, 'the sender');
  const to = request.to ? readAddress(request.to, 'the recipient') : undefined;
  const { data, input } = request;
  if (data && input && data !== input) throw invalidParams('"data" and "input" differ');
  const call = data ?? input ?? undefined;
  if (call !== undefined && !(typeof call === 'string' && DATA.test(call))) {
    throw invalidParams('"data" is no hexadecimal text');
  }
  if (!to && (!call || call === '0x')) throw invalidParams('The transaction leads nowhere');
  const nonce = readQuantity(request.nonce, 'nonce');
  return {
    chainId,
    from: from.toLowerCase(),
    to: to?.toLowerCase(),
    value: readQuantity(request.value, 'value')?.toString(),
    data: call as string | undefined,
    gasLimit: readQuantity(request.gasLimit ?? request.gas, 'gas')?.toString(),
    nonce: nonce === undefined ? undefined : Number(nonce),
  };
}

export function toRecord(value: unknown): Record<string, unknown> {
  if (typeof value === 'object' && value !== null && !Array.isArray(value)) {
    return value as Record<string, unknown>;
  }
  throw invalidParams('The request lacks its parameters');
}
