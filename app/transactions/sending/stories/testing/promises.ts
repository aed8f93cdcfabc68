import type { LocalActivity } from '../../../activity/localActivitiesSlice';
import { PAYMENT_WAITS_MS, SWAP_WAITS_MS } from '../../outbox';
import type { ChainTransaction } from './Chain';
import { type Intent, type Life, MINUTE_MS } from './Life';
import type { World } from './World';

/** What Activity says at any moment, though the chain knows better. */
export function* findFalseRecords({ activities }: Life, { chain }: World): Iterable<string> {
  for (const { txHash, rawValue, receiptStatus, hasNeverLeft } of activities) {
    const isMined = chain.known.get(txHash)?.minedAt !== undefined;
    const isCalledMined = receiptStatus === 'succeed' || receiptStatus === 'confirmed';
    if (isMined ? receiptStatus !== 'dropped' : !isCalledMined) continue;
    const status = hasNeverLeft ? 'never left' : receiptStatus;
    yield `${rawValue} is called "${status}" and ${isMined ? 'is' : "isn't"} mined`;
  }
}

/** What became of everything, when all has been well for long enough. `wellAt` says since when. */
export function* findBrokenPromises(life: Life, world: World, wellAt: number): Iterable<string> {
  for (const intent of life.intents) {
    const isElsewhere = intent.kind === 'payment elsewhere';
    const complaint = isElsewhere
      ? judgeElsewhere(intent, life, world)
      : judge(intent, life, world, wellAt);
    if (complaint) yield `${intent.id} (${intent.kind}) ${complaint}`;
  }
}

function judge(intent: Intent, life: Life, world: World, wellAt: number): string | undefined {
  const { id } = intent;
  const { mined, known } = world.chain;
  const payments = mined.filter(transaction => transaction.intent === id);
  if (payments.length > 1) return `is paid ${payments.length} times`;
  if (intent.isUnderWay) return 'never ends';
  if (intent.hasFailedWithoutCause) return 'is refused while all is well';

  const complaint = payments[0] && judgePayment(payments[0], intent, life);
  if (complaint) return complaint;

  // An earlier one never left, and was agreed to again.
  const activity = life.activities.findLast(
    ({ rawValue, decidedAt = wellAt }) => rawValue === String(id) && decidedAt >= intent.agreedAt,
  );
  if (!activity) {
    const hasLeft = [...known.values()].some(one => one.intent === id && one.takenAt.length > 0);
    return hasLeft && intent.outcome !== 'failed' ? 'has left without a trace' : undefined;
  }
  const { receiptStatus, nonce = 0 } = activity;
  if (receiptStatus === 'succeed') return undefined;
  // By hand one may be sent behind another that never leaves.
  if (intent.kind === 'replacement' && nonce > mined.length) return undefined;
  if (receiptStatus !== 'dropped') return `is still "${receiptStatus}"`;
  if (!activity.hasNeverLeft) return judgeWinner(intent, nonce, life, world);

  return mayNeverLeave(intent, activity, life, world, wellAt)
    ? undefined
    : 'never left, though there was time';
}

function judgePayment(
  { hash, takenAt: [takenAt = 0] }: ChainTransaction,
  { outcome, refusedAt }: Intent,
  { activities }: Life,
): string | undefined {
  if (outcome === 'failed') {
    // Where one node had it already and another refused it, nobody could know.
    const hasLeftLater = refusedAt !== undefined && takenAt > refusedAt;
    return hasLeftLater ? 'is called refused, and paid after that' : undefined;
  }
  const record = activities.find(({ txHash }) => txHash === hash);
  return record?.receiptStatus === 'succeed' ? undefined : "is paid, and Activity doesn't say so";
}

const getWaitMs = (kind: Intent['kind']) =>
  kind === 'swap' || kind === 'approval' ? SWAP_WAITS_MS : PAYMENT_WAITS_MS;

/** Those who stand behind one that never left hear of it soon after. */
const GAP_TOLD_WITHIN_MS = 2 * MINUTE_MS;

function mayNeverLeave(
  { kind, agreedAt, outcome }: Intent,
  { txHash, nonce = 0, decidedAt = 0 }: LocalActivity,
  { activities, intents }: Life,
  { chain }: World,
  wellAt: number,
): boolean {
  if (wellAt - agreedAt > getWaitMs(kind) - 5 * MINUTE_MS) return true;
  const faults = chain.known.get(txHash)?.faults ?? [];
  // Once it is called sent, only too little money ends its wait.
  if (outcome === 'sent' ? faults.includes('unaffordable') : faults.length > 0) return true;
  // Its record may outlast the refusal, where the app ends right after that.
  if (outcome === 'failed') return true;
  // What still waits before it was put behind a gap by hand: anything else is complained about itself.
  const isStuck = (other: LocalActivity) =>
    other.nonce === nonce - 1 && other.receiptStatus === 'processing';
  if (activities.some(isStuck)) return true;
  // The one before it may be paid again after that.
  const isAgain = ({ rawValue }: LocalActivity) =>
    intents.some(one => String(one.id) === rawValue && one.agreedAt > agreedAt);
  const before = activities.find(
    other => other.nonce === nonce - 1 && (other.hasNeverLeft || isAgain(other)),
  );
  const toldAt = Math.max(wellAt, before?.decidedAt ?? 0);
  return before !== undefined && decidedAt - toldAt < GAP_TOLD_WITHIN_MS;
}

const BY_HAND = ['replacement', 'payment elsewhere'];

/** Whether the transaction that was mined with a nonce had no right to it. */
function judgeWinner(
  loser: Intent,
  nonce: number,
  { intents }: Life,
  { chain }: World,
): string | undefined {
  const { intent } = chain.mined[nonce] ?? {};
  const winner = intents.find(({ id }) => id === intent);
  if (!winner || winner === loser || BY_HAND.includes(winner.kind)) return undefined;
  // A node that had taken one of them called it refused: nobody could know.
  const isDoubtful = (one: Intent) => one.outcome === 'failed' || one.wasCalledRefused;
  if (isDoubtful(winner) || isDoubtful(loser)) return undefined;
  if (loser.kind === 'replacement') return undefined;
  return `is pushed out by ${winner.id} (${winner.kind})`;
}

/** Long enough for the phone to hear of what another device has paid. */
const KNOWN_AFTER_MS = 45_000;

function judgeElsewhere(intent: Intent, life: Life, world: World): string | undefined {
  const { known, mined, nodes } = world.chain;
  const transaction = [...known.values()].find(one => one.intent === intent.id);
  if (!transaction || transaction.minedAt !== undefined) return undefined;
  const { nonce, takenAt } = transaction;
  const knownMs = (mined[nonce]?.takenAt[0] ?? 0) - (takenAt.at(-1) ?? 0);
  const isKnown = takenAt.length === nodes.length && knownMs > KNOWN_AFTER_MS;
  return isKnown ? judgeWinner(intent, nonce, life, world) : undefined;
}
