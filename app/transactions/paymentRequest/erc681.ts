import { isAddress } from 'kits/chains';

/** A request to be paid, as codes carry it. Amounts are in the smallest unit, as text. */
export interface PaymentRequest {
  /** Who is paid in coins, or the contract of the token that is asked for. */
  address: string;
  chainId?: number;
  functionName?: string;
  /** Besides the amount of coins. */
  parameters: Record<string, string>;
  /** Coins. */
  value?: string;
}

/** How long a request holds. */
export const RECEIVE_QR_EXPIRATION = 15 * 60 * 1000;

const TOKEN_TRANSFER = 'transfer';

/** Writes a payment request: who or what, where, then the amount and what else belongs to it. */
export function generateERC681URL(request: Partial<PaymentRequest> & { address: string }): string {
  const { address, chainId, functionName, parameters = {}, value } = request;
  if (!isAddress(address)) throw new Error('Invalid Ethereum address');
  const amountName = functionName === TOKEN_TRANSFER ? 'uint256' : 'value';
  const query = new URLSearchParams({
    ...(value !== undefined && { [amountName]: value }),
    ...parameters,
  }).toString();
  const place = chainId ? `@${chainId}` : '';
  const call = functionName ? `/${functionName}` : '';
  return `ethereum:${address}${place}${call}${query && `?${query}`}`;
}

const FORM = /^ethereum:([^@?/]+)(?:@(\d+|0x[\da-fA-F]+))?(?:\/([^?]+))?(?:\?(.*))?$/s;

export function parseERC681URL(text: string): PaymentRequest {
  const read = FORM.exec(text);
  if (!read) throw new Error('Invalid ERC-681 URL');
  const [, address = '', chainId, functionName, query = ''] = read;
  const { value, ...parameters } = Object.fromEntries(new URLSearchParams(query));
  return {
    address,
    chainId: chainId === undefined ? undefined : Number(chainId),
    functionName,
    parameters,
    value,
  };
}
