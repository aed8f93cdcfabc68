import { isAddress } from 'kits/chains';

/** A transaction as it is put together, shown and sent. Amounts are wei as decimal text. */
export interface TxRequest {
  chainId: number;
  from: string;
  /** The recipient, or the contract that is called. */
  to: string;
  value?: string;
  data?: string;
  gasLimit?: string;
  gasPrice?: string;
  maxFeePerGas?: string;
  maxPriorityFeePerGas?: string;
  nonce?: number;
  /** Nobody has chosen the nonce: it is only what was shown, and the transaction may leave with another. */
  isNonceProvisional?: boolean;
}

/** One that lacks nothing: what the user sees is what is signed. */
export type CompleteTxRequest = TxRequest & Required<Pick<TxRequest, 'gasLimit' | 'nonce'>>;

/** Whether something from outside has the form of a transaction request. */
export function isTxRequest(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return false;
  if (!['to', 'data', 'value'].some(field => field in value)) return false;
  const { to, data } = value as { to?: unknown; data?: unknown };
  if (typeof to === 'string' && !isAddress(to)) return false;
  if (typeof data !== 'string' && data !== undefined && data !== null) return false;
  if (!('value' in value)) return true;
  const amount = value.value;
  return ['string', 'bigint'].includes(typeof amount) || (typeof amount === 'object' && !!amount);
}

export const isTxHash = (value: unknown): boolean =>
  typeof value === 'string' && /^0x[\da-fA-F]{64}$/.test(value);
