import type { LocalActivity } from '../../../activity/localActivitiesSlice';
import { PAYMENT_WAITS_MS, SWAP_WAITS_MS } from '../../outbox';
import type { ChainTransaction } from './Chain';
import { type Intent, MINUTE_MS, type SimulatedUser } from './SimulatedUser';
import type { World } from './World';

/** Yields the records in Activity that contradict the chain at the moment. */
export function* findFalseRecords(
  { activities }: SimulatedUser,
  { chain }: World,
): Iterable<string> {
  for (const { txHash, rawValue, receiptStatus, hasNeverLeft } of activities) {
    const isMined = chain.known.get(txHash)?.minedAt !== undefined;
    const isCalledMined = receiptStatus === 'succeed' || receiptStatus === 'confirmed';
    if (isMined ? receiptStatus !== 'dropped' : !isCalledMined) continue;
    const status = hasNeverLeft ? 'never left' : receiptStatus;
    yield `${rawValue} is called "${status}" and ${isMined ? 'is' : "isn't"} mined`;
  }
}

/**
 * Yields the promises that are still broken after the network has worked for long enough, which it has since `wellAt`.
 */
export function* findBrokenPromises(
  user: SimulatedUser,
  world: World,
  wellAt: number,
): Iterable<string> {
  for (const intent of user.intents) {
    const isElsewhere = intent.kind === 'payment elsewhere';
    const complaint = isElsewhere
      ? judgeElsewhere(intent, user, world)
      : judge(intent, user, world, wellAt);
    if (complaint) yield `${intent.id} (${intent.kind}) ${complaint}`;
  }
}

function judge(
  intent: Intent,
  user: SimulatedUser,
  world: World,
  wellAt: number,
): string | undefined {
  const { id } = intent;
  const { mined, known } = world.chain;
  const payments = mined.filter(transaction => transaction.intent === id);
  if (payments.length > 1) return `is paid ${payments.length} times`;
  if (intent.isInProgress) return 'never ends';
  if (intent.hasFailedWithoutCause) return 'is refused while all is well';

  const complaint = payments[0] && judgePayment(payments[0], intent, user);
  if (complaint) return complaint;

  // The last record counts: an earlier transaction may never have reached the chain, and been sent again.
  const activity = user.activities.findLast(
    ({ rawValue, decidedAt = wellAt }) => rawValue === String(id) && decidedAt >= intent.agreedAt,
  );
  if (!activity) {
    const hasLeft = [...known.values()].some(one => one.intent === id && one.takenAt.length > 0);
    return hasLeft && intent.outcome !== 'failed' ? 'has left without a trace' : undefined;
  }
  const { receiptStatus, nonce = 0 } = activity;
  if (receiptStatus === 'succeed') return undefined;
  // With a typed nonce, a payment may be stuck behind one that never reaches the chain.
  if (intent.kind === 'replacement' && nonce > mined.length) return undefined;
  if (receiptStatus !== 'dropped') return `is still "${receiptStatus}"`;
  if (!activity.hasNeverLeft) return judgeWinner(intent, nonce, user, world);

  return mayNeverLeave(intent, activity, user, world, wellAt)
    ? undefined
    : 'never left, though there was time';
}

function judgePayment(
  { hash, takenAt: [takenAt = 0] }: ChainTransaction,
  { outcome, refusedAt }: Intent,
  { activities }: SimulatedUser,
): string | undefined {
  if (outcome === 'failed') {
    // If one node had accepted it already and another refused it, the wallet couldn't know.
    const hasLeftLater = refusedAt !== undefined && takenAt > refusedAt;
    return hasLeftLater ? 'is called refused, and paid after that' : undefined;
  }
  const record = activities.find(({ txHash }) => txHash === hash);
  return record?.receiptStatus === 'succeed' ? undefined : "is paid, and Activity doesn't say so";
}

const getWaitMs = (kind: Intent['kind']) =>
  kind === 'swap' || kind === 'approval' ? SWAP_WAITS_MS : PAYMENT_WAITS_MS;

/** Transactions behind one that never reached the chain must be dropped this soon after it. */
const GAP_TOLD_WITHIN_MS = 2 * MINUTE_MS;

function mayNeverLeave(
  { kind, agreedAt, outcome }: Intent,
  { txHash, nonce = 0, decidedAt = 0 }: LocalActivity,
  { activities, intents }: SimulatedUser,
  { chain }: World,
  wellAt: number,
): boolean {
  if (wellAt - agreedAt > getWaitMs(kind) - 5 * MINUTE_MS) return true;
  const faults = chain.known.get(txHash)?.faults ?? [];
  // Once a transaction is shown as sent, only "insufficient funds" ends its wait.
  if (outcome === 'sent' ? faults.includes('unaffordable') : faults.length > 0) return true;
  // If the app ends right after the refusal, the record may still be there.
  if (outcome === 'failed') return true;
  // A pending transaction before this one was put behind a gap by hand. Any other pending one gets its own complaint.
  const isStuck = (other: LocalActivity) =>
    other.nonce === nonce - 1 && other.receiptStatus === 'processing';
  if (activities.some(isStuck)) return true;
  // The payment before it may have been sent again meanwhile.
  const isAgain = ({ rawValue }: LocalActivity) =>
    intents.some(one => String(one.id) === rawValue && one.agreedAt > agreedAt);
  const before = activities.find(
    other => other.nonce === nonce - 1 && (other.hasNeverLeft || isAgain(other)),
  );
  const toldAt = Math.max(wellAt, before?.decidedAt ?? 0);
  return before !== undefined && decidedAt - toldAt < GAP_TOLD_WITHIN_MS;
}

const BY_HAND = ['replacement', 'payment elsewhere'];

/** Returns a complaint if the transaction that was mined with this nonce had no right to it. */
function judgeWinner(
  loser: Intent,
  nonce: number,
  { intents }: SimulatedUser,
  { chain }: World,
): string | undefined {
  const { intent } = chain.mined[nonce] ?? {};
  const winner = intents.find(({ id }) => id === intent);
  if (!winner || winner === loser || BY_HAND.includes(winner.kind)) return undefined;
  // If a node refused one of them although it had accepted it, the wallet couldn't know.
  const isDoubtful = (one: Intent) => one.outcome === 'failed' || one.wasCalledRefused;
  if (isDoubtful(winner) || isDoubtful(loser)) return undefined;
  if (loser.kind === 'replacement') return undefined;
  return `is pushed out by ${winner.id} (${winner.kind})`;
}

/** Long enough for the phone to learn of another device's payment. */
const KNOWN_AFTER_MS = 45_000;

function judgeElsewhere(intent: Intent, user: SimulatedUser, world: World): string | undefined {
  const { known, mined, nodes } = world.chain;
  const transaction = [...known.values()].find(one => one.intent === intent.id);
  if (!transaction || transaction.minedAt !== undefined) return undefined;
  const { nonce, takenAt } = transaction;
  const knownMs = (mined[nonce]?.takenAt[0] ?? 0) - (takenAt.at(-1) ?? 0);
  const isKnown = takenAt.length === nodes.length && knownMs > KNOWN_AFTER_MS;
  return isKnown ? judgeWinner(intent, nonce, user, world) : undefined;
}
