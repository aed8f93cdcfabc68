import { isAddress } from 'kits/chains';

/** A transaction as the wallet builds, shows and sends it. Amounts are in wei, as decimal text. */
export interface TxRequest {
  chainId: number;
  from: string;
  /** The recipient or the called contract. Empty for a new contract. */
  to: string;
  value?: string;
  data?: string;
  gasLimit?: string;
  gasPrice?: string;
  maxFeePerGas?: string;
  maxPriorityFeePerGas?: string;
  nonce?: number;
  /**
   * Whether neither the user nor a site has chosen the nonce. It is only shown, and the transaction may be sent with
   * another one.
   */
  isNonceProvisional?: boolean;
}

/** A request with all that is needed to sign it. The user sees exactly what is signed. */
export type CompleteTxRequest = TxRequest & Required<Pick<TxRequest, 'gasLimit' | 'nonce'>>;

/** Whether a value from outside the wallet is a transaction request. */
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
