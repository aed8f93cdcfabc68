import { isAddress } from 'kits/chains';

/** An ERC-681 payment request. Amounts are in the smallest unit, as text. */
export interface PaymentRequest {
  /** The recipient of native coins, or the contract of the requested token. */
  address: string;
  chainId?: number;
  functionName?: string;
  /** All parameters except `value`. */
  parameters: Record<string, string>;
  /**
   * An amount of native coins. `generateERC681URL` also takes the amount of a token here, and writes it as `uint256`.
   */
  value?: string;
}

/** How long a payment request is valid, in milliseconds. */
export const RECEIVE_QR_EXPIRATION = 15 * 60 * 1000;

const TOKEN_TRANSFER = 'transfer';

/** Such as "ethereum:0x12…34@1/transfer?uint256=5&address=0x56…78". */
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
