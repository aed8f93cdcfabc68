import { getProvider } from 'app/chains/providers/getProvider';
import { signerManager } from 'app/wallets/signerManager';
import type { TxRequest } from '../requests/TxRequest';
import { handleRequestError } from './handleRequestError';
import { trackTransactionStatus } from './trackTransactionStatus';

/** Signs with the account's key and hands the transaction to its chain. Gives it with its hash. */
export async function sendTransaction(request: TxRequest) {
  const { chainId, from } = request;
  if (!chainId || !from) throw new Error('Invalid chainId or from address');
  const provider = getProvider({ chainId });
  const signer = await signerManager.getSignerForAddress(from.toLowerCase());
  if (!signer) throw new Error('Signer not found');
  return signer.connect(provider).sendTransaction(request);
}

/**
 * Sends a transaction that the user agreed to, and gives its hash. When it can't be sent, this says why and
 * gives nothing. What goes wrong once the chain has it is no failure of the sending.
 */
export async function transferAsset(
  request: TxRequest,
  onSent?: (hash: string) => unknown,
): Promise<string | undefined> {
  let hash: string;
  try {
    ({ hash } = await sendTransaction(request));
  } catch (error) {
    Log.error('transferAsset', error);
    trackTransactionStatus('fail');
    handleRequestError(error);
    return undefined;
  }
  trackTransactionStatus('success', hash);
  void (async () => onSent?.(hash))().catch(error => Log.error('transferAsset: onSent', error));
  return hash;
}
