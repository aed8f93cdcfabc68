import { getProvider } from 'app/chains/providers/getProvider';
import { trackTransactionStatus } from 'app/connections/trackTransactions';
import { signerManager } from 'app/wallets/signerManager';
import { DELIVERY_LIMIT_MS } from 'kits/chains/deliveries';
import type { ActivityRecord } from '../activity/ActivityRecord';
import { followActivity } from '../activity/followActivity';
import { forgetActivity, type KnownActivity, recordActivity } from '../activity/recordActivity';
import type { TxRequest } from '../requests/TxRequest';
import { handleRequestError, isNonceTaken } from './handleRequestError';
import { hasNonceOfNeverLeft, isReplacement } from './nonces';
import { isInTime, keepSigned, PAYMENT_WAITS_MS } from './outbox';

interface Sending {
  /** The site that asked for it. */
  siteUrl?: string;
  /** When the user agreed, in milliseconds since the epoch. */
  confirmedAt?: number;
  /** How long after that it may leave. */
  waitsMs?: number;
  known?: KnownActivity;
}

/**
 * Signs with the account's key and hands the transaction to its chain. It stands in the account's list
 * before the chain hears of it, and its bytes are kept until the chain has them: whatever happens to the app
 * or the connection then, it is neither forgotten nor lost.
 */
export async function sendTransaction(
  request: TxRequest,
  { siteUrl, confirmedAt = Date.now(), waitsMs = PAYMENT_WAITS_MS, known }: Sending = {},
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
    // Where nobody has shown a fee, the signer has found one.
    gasPrice: String(filled.maxFeePerGas ?? filled.gasPrice ?? 0),
    maxFeePerGas: undefined,
  };
  const waiting = { confirmedAt, waitsMs, isReplacement: isReplacement(sent) };
  // Phones sleep, also between "Confirm" and here, and a silent chain is tried for a while.
  if (!isInTime({ confirmedAt, waitsMs: waitsMs - DELIVERY_LIMIT_MS })) {
    throw new Error('It was agreed to too long ago');
  }
  const activity = recordActivity(sent, siteUrl, known);
  const keep = (bytes?: string) =>
    keepSigned({ from, sigId: activity.sigId }, { ...waiting, signed: bytes });
  await keep(signed);
  try {
    await signer.broadcastTransaction(signed);
  } catch (error) {
    // First the bytes: if the app ended with its record half gone, the next start would hand them in.
    await keep();
    forgetActivity(activity);
    throw error;
  }
  void followActivity(activity);
  return activity;
}

/** Sends what the user agreed to in a site's sheet. Its failure is told to the user, and left to the site. */
export async function sendForSite(request: TxRequest, siteUrl?: string): Promise<string> {
  try {
    return (await sendTransaction(request, { siteUrl })).txHash;
  } catch (error) {
    handleRequestError(error);
    throw error;
  }
}

interface Try extends Pick<Sending, 'confirmedAt'> {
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
  { onDoubt, confirmedAt, ...before }: Try = {},
): Promise<string | undefined> {
  const wasTried = before.wasTried || hasNonceOfNeverLeft(request);
  let hash: string;
  try {
    ({ txHash: hash } = await sendTransaction(request, { confirmedAt }));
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
