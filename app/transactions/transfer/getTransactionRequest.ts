import { toRawAmount } from 'app/amounts/toRawAmount';
import { requireDecimals } from 'app/holdings/tokens/fetchDecimals';
import { toChecksumAddress } from 'kits/chains';
import type { TxRequest } from '../requests/TxRequest';
import type { Transmission } from './Transmission';

export interface TransferParams {
  from: string;
  to: string;
  /** In whole tokens, or the number of copies of an ERC-1155 token. Ignored for an ERC-721 token. */
  amount: string;
  asset: Transmission;
}

const ABI = {
  erc20: ['function transfer(address to, uint256 value)'],
  erc721: ['function safeTransferFrom(address from, address to, uint256 tokenId)'],
  erc1155: [
    'function safeTransferFrom(address from, address to, uint256 id, uint256 value, bytes data)',
  ],
};

/** Whether a token would be sent to its own contract. Few contracts refuse that, and the tokens would be lost. */
export const isTokenItself = ({ standard, address }: Transmission, to: string): boolean =>
  standard === 'erc20' && to.toLowerCase() === address.toLowerCase();

class OwnAddressError extends Error {
  readonly code = 'OWN_ADDRESS';

  constructor() {
    super('The recipient is the token itself');
  }
}

/** Builds the transaction that transfers the asset. Rejects if it can't transfer exactly what the user chose. */
export async function getTransactionRequest(transfer: TransferParams): Promise<TxRequest> {
  const { amount, asset } = transfer;
  const { chainId, standard, decimals } = asset;
  const from = toChecksumAddress(transfer.from);
  const to = toChecksumAddress(transfer.to);
  if (standard === 'native') return { chainId, from, to, value: toRawAmount(amount, decimals) };

  const { Interface } = await import('ethers');
  const call = (name: string, ...values: unknown[]): TxRequest => ({
    chainId,
    from,
    to: toChecksumAddress(asset.address),
    data: new Interface(ABI[standard]).encodeFunctionData(name, values),
  });
  if (isTokenItself(asset, to)) throw new OwnAddressError();
  if (standard === 'erc20') {
    await requireDecimals(asset);
    return call('transfer', to, toRawAmount(amount, decimals));
  }
  if (!asset.itemId) throw new Error('Invalid token id');
  return standard === 'erc721'
    ? call('safeTransferFrom', from, to, asset.itemId)
    : call('safeTransferFrom', from, to, asset.itemId, toRawAmount(amount, 0), '0x');
}

/** The part of a transfer that can be shown before its transaction is ready. */
export const getDefaultTransactionRequest = ({
  from,
  to,
  asset,
}: Omit<TransferParams, 'amount'>): Pick<TxRequest, 'chainId' | 'from' | 'to'> => ({
  chainId: asset.chainId,
  from,
  to: asset.isNative ? to : asset.address,
});
