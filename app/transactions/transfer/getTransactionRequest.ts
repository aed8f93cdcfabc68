import { toRawAmount } from 'app/amounts/toRawAmount';
import { getCustomNetwork, getProvider, getProviderOn } from 'app/chains/providers/getProvider';
import { getDefaultChainConfig } from 'app/chains/state/readChains';
import { timeOutAsync } from 'app/design-system/time/waiting';
import { type ChainProvider, toChecksumAddress } from 'kits/chains';
import type { TxRequest } from '../requests/TxRequest';
import type { Transmission } from './Transmission';

export interface TransferParams {
  from: string;
  to: string;
  /** In whole tokens; of an ERC-1155 how many pieces, and of an ERC-721 it doesn't matter. */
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

/** Makes the transaction that moves the asset. Rejects when it can't be exactly what was asked for. */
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
  if (standard === 'erc20') {
    await requireDecimals(asset);
    return call('transfer', to, toRawAmount(amount, decimals));
  }
  if (!asset.itemId) throw new Error('Invalid token id');
  return standard === 'erc721'
    ? call('safeTransferFrom', from, to, asset.itemId)
    : call('safeTransferFrom', from, to, asset.itemId, toRawAmount(amount, 0), '0x');
}

const DECIMALS = '0x313ce567';
const proven = new Set<string>();

/**
 * Asks the token itself, once: with the decimals of a wrong list, a thousand times the amount that is shown
 * would be signed. Contracts needn't tell them.
 */
async function requireDecimals({ chainId, address, decimals }: Transmission): Promise<void> {
  const key = `${chainId} ${address} ${decimals}`;
  if (proven.has(key)) return;
  const answers = await Promise.all([
    readDecimals(getProvider({ chainId }), address),
    getCustomNetwork(chainId) && getDefaultChainConfig(chainId) && askRealChain(chainId, address),
  ]);
  if (answers.some(answer => answer !== undefined && answer !== BigInt(decimals))) {
    throw new Error('The token has other decimals');
  }
  proven.add(key);
}

async function readDecimals(provider: ChainProvider, to: string): Promise<bigint | undefined> {
  try {
    const answer = await provider.call({ to, data: DECIMALS });
    return answer === '0x' ? undefined : BigInt(answer);
  } catch (error) {
    if ((error as { code?: unknown }).code === 'CALL_EXCEPTION') return undefined;
    throw error;
  }
}

/**
 * A node that the user added may lie, and the real chain takes what is signed. Its silence is no objection, and
 * isn't waited for.
 */
async function askRealChain(chainId: number, address: string): Promise<bigint | undefined> {
  try {
    const reading = readDecimals(getProviderOn(undefined, chainId), address);
    return await timeOutAsync([reading], undefined, { timeOut: 5000 });
  } catch {
    return undefined;
  }
}

/** What can be shown of a transfer while its transaction isn't there. */
export const getDefaultTransactionRequest = ({
  from,
  to,
  asset,
}: Omit<TransferParams, 'amount'>): Pick<TxRequest, 'chainId' | 'from' | 'to'> => ({
  chainId: asset.chainId,
  from,
  to: asset.isNative ? to : asset.address,
});
