import { signerManager } from 'app/wallets/signerManager';
import type { NodeProvider, SentTransaction } from 'kits/chains/NodeProvider';
import { dropSigned, readWaiting } from './outbox';

type Sent = SentTransaction & { sigId: string };

/**
 * Hands a transaction in again that its chain may never have heard of. Tells whether it has never left, once it
 * is too old to do so. Rejects while the chain can't be asked, or refuses it.
 */
export async function handInAgain(sent: Sent, provider: NodeProvider): Promise<boolean> {
  const { hash, from, nonce } = sent;
  const waiting = await readWaiting(sent);
  if (!waiting) return false;
  if (provider.hasTaken(hash) || (await provider.getTransaction(hash))) {
    await dropSigned(sent);
    return false;
  }
  const next = await provider.getTransactionCount(from, 'pending');
  // Some chains don't show what waits: then it may be this one that has taken the nonce.
  if (!waiting.signed) return next <= nonce;
  // One that comes too early would be kept until the nonces before it have come, maybe days later. One that comes
  // too late could push out another, from a second device, by a higher fee.
  if (next < nonce || (next > nonce && !waiting.isReplacement)) return false;
  // Phones sleep: the answers above may have taken hours.
  const signed = (await readWaiting(sent))?.signed;
  if (!signed) return false;
  const signer = await signerManager.getSignerForAddress(from);
  await (signer?.findOwnWay(signed) ?? provider).handIn(signed, hash);
  await dropSigned(sent);
  return false;
}
