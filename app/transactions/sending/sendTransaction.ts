import { getProvider } from 'app/chains/providers/getProvider';
import { trackTransactionStatus } from 'app/connections/trackTransactions';
import { signerManager } from 'app/wallets/signerManager';
import type { ActivityRecord } from '../activity/ActivityRecord';
import { followActivity } from '../activity/followActivity';
import { forgetActivity, recordActivity } from '../activity/recordActivity';
import type { CompleteTxRequest, TxRequest } from '../requests/TxRequest';
import { handleRequestError, isNonceTaken } from './handleRequestError';

/**
 * Signs with the account's key and hands the transaction to its chain. It stands in the account's list
 * before the chain hears of it: whatever happens to the app then, it isn't forgotten.
 */
export async function sendTransaction(
  request: TxRequest,
  siteUrl?: string,
): Promise<ActivityRecord> {
  const { chainId, from } = request;
  if (!chainId || !from) throw new Error('Invalid chainId or from address');
  const provider = getProvider({ chainId });
  const signer = (await signerManager.getSignerForAddress(from.toLowerCase()))?.connect(provider);
  if (!signer) throw new Error('Signer not found');

  const filled = await signer.populateTransaction(request);
  const signed = await signer.signTransaction(filled);
  const { keccak256 } = await import('ethers');
  const sent = {
    ...request,
    hash: keccak256(signed),
    nonce: Number(filled.nonce),
    gasLimit: String(filled.gasLimit),
  };
  const activity = recordActivity(sent, siteUrl);
  try {
    await signer.broadcastTransaction(signed);
  } catch (error) {
    forgetActivity(activity);
    throw error;
  }
  void followActivity(activity);
  return activity;
}

/** Sends what the user agreed to in a site's sheet. Its failure is told to the user, and left to the site. */
export async function sendForSite(request: TxRequest, siteUrl?: string): Promise<string> {
  try {
    return (await sendTransaction(request, siteUrl)).txHash;
  } catch (error) {
    handleRequestError(error);
    throw error;
  }
}

/**
 * While a transaction is being read, another one of the account may leave with the nonce that was meant for it: a
 * payment, a swap or what a site asks for. It would then be refused, or take the place of the other. Not for a
 * nonce that somebody chose.
 */
export async function renewNonce(request: CompleteTxRequest): Promise<CompleteTxRequest> {
  const provider = await getProvider(request).load();
  if (!provider.hasSent(request)) return request;
  return { ...request, nonce: await provider.getTransactionCount(request.from, 'pending') };
}

interface Try {
  /** The same payment was refused before, with the same nonce. */
  wasTried?: boolean;
  /** Told when the chain may have the transaction in spite of its refusal. */
  onDoubt?: () => void;
}

/**
 * Sends a transaction that the user agreed to, and gives its hash. When it can't be sent, this says why and
 * gives nothing. What goes wrong once the chain has it is no failure of the sending.
 */
export async function transferAsset(
  request: TxRequest,
  onSent?: (hash: string) => unknown,
  { wasTried = false, onDoubt }: Try = {},
): Promise<string | undefined> {
  let hash: string;
  try {
    ({ txHash: hash } = await sendTransaction(request));
  } catch (error) {
    Log.error('transferAsset', error);
    trackTransactionStatus('fail');
    handleRequestError(error, wasTried);
    // At a first try it was another transaction that took the nonce.
    if (wasTried || !isNonceTaken(error)) onDoubt?.();
    return undefined;
  }
  trackTransactionStatus('success', hash);
  void (async () => onSent?.(hash))().catch(error => Log.error('transferAsset: onSent', error));
  return hash;
}
