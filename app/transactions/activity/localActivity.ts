/*
 * Keeps the stored record of a sent transaction in step with its chain. A record starts as
 * 'processing', and is either taken back or followed by polling until an outcome is written. The
 * store is the shared state: records are found by the owner's address in lower case and the
 * activity ID, and removing one also ends its polling. After a restart, `followPendingActivities`
 * takes up the records that have no final status yet.
 */
import { getProvider } from 'app/chains/providers/getProvider';
import { store } from 'app/core/store/access';
import { sleepAsync } from 'app/design-system/time/waiting';
import { BigNumber } from 'bignumber.js';
import { calculateTotalFee } from '../fees/feeData';
import type { TxRequest } from '../requests/TxRequest';
import { ScanStatus } from '../scan/scanAnswer';
import { getTxSimulationResult, toTransactionScan } from '../scan/transactionScan';
import { $txKind, type ActivityRecord, type ReceiptStatus, toActivityId } from './ActivityRecord';
import {
  addLocalActivity,
  getAccountLocalActivity,
  removeLocalActivities,
  updateLocalActivity,
} from './localActivitiesSlice';

/** A transaction whose signature is made: what it is can't change any more. */
export type SignedRequest = TxRequest & { hash: string; nonce: number };

/** Puts a transaction into the account's list, before anybody else hears of it. */
export function recordActivity(request: SignedRequest, siteUrl?: string): ActivityRecord {
  const activity = toActivity(request, siteUrl);
  // The key must be in lower case like `ownerAddress`, by which the other functions find the
  // record again.
  store.dispatch(addLocalActivity({ account: request.from.toLowerCase(), activity }));
  return activity;
}

/** Takes it back when it wasn't sent. */
export function forgetActivity({ ownerAddress = '', sigId }: ActivityRecord): void {
  store.dispatch(removeLocalActivities({ account: ownerAddress, sigIds: [sigId] }));
}

/**
 * Converts the fee from the smallest unit to coins: 420000000000000 becomes 0.00042.
 */
const COIN_DECIMALS = 18;

/** What was found out about the transaction before it was agreed to tells what it does. */
function toActivity({ hash, nonce, ...request }: SignedRequest, siteUrl?: string): ActivityRecord {
  const { chainId, from, to } = request;
  // The scan is looked up by the request and the site, so both must be the same as when it was
  // made. Without a successful scan, the record has the kind 'generic', no label, and empty lists
  // of transfers and approvals.
  const scan = getTxSimulationResult(toTransactionScan(request, siteUrl))?.simulation;
  const known = scan?.status === ScanStatus.SUCCESS ? scan : undefined;
  const moved = (known?.assetsDiffs ?? []).map(diff => {
    // The sign is dropped because `direction` carries it. With 6 decimals, -1500000 gives the raw
    // value '1500000' and the value '1.5'. `toFixed` keeps large amounts out of exponential
    // notation.
    const rawValue = new BigNumber(diff.rawValue).abs();
    return {
      from,
      to: known?.recipient ?? to,
      tokenAddress: diff.address ?? NativeTokenAddress,
      tokenStandard: diff.tokenStandard,
      name: diff.name,
      logo: diff.logoUrl,
      tokenId: undefined,
      symbol: diff.symbol,
      decimals: diff.decimals,
      rawValue: rawValue.toFixed(),
      value: rawValue.shiftedBy(-diff.decimals).toFixed(),
      direction: diff.direction,
    };
  });
  return {
    sigId: toActivityId(chainId, hash),
    index: undefined,
    txKind: $txKind.safeParse(known?.txKind).data ?? 'generic',
    txHash: hash,
    chainId,
    fromAddress: from,
    toAddress: to,
    ownerAddress: from.toLowerCase(),
    decodedLabel: known?.txLabel,
    rawValue: request.value,
    nonce,
    transactionFeeInNative: new BigNumber(calculateTotalFee(request))
      .shiftedBy(-COIN_DECIMALS)
      .toNumber(),
    receiptStatus: 'processing',
    blockInfo: {
      blockTimestamp: Math.floor(Date.now() / 1000),
      blockNumber: undefined,
      blockHash: undefined,
    },
    gasInfo: undefined,
    contractMethod: undefined,
    contractApprovals: (known?.exposures ?? []).map(({ address: spender, asset }) => ({
      tokenStandard: asset.type,
      owner: from,
      spender,
      tokenAddress: 'address' in asset ? asset.address : undefined,
      rawAmount: undefined,
      name: asset.name,
      logo: asset.logoUrl,
      symbol: asset.symbol,
      decimals: asset.decimals,
    })),
    tokenTransfers: moved,
    balanceDiffs: moved,
    isLocal: true,
    isNativeTx: known?.isNativeTransfer,
  };
}

/**
 * The IDs of transactions that are being followed now. It isn't stored, so after a restart each
 * one can be followed again.
 */
const followed = new Set<string>();
const SHOWN_AS_CONFIRMED_MS = 500;

/** Waits until the chain has decided about a transaction, however long it takes, and writes it down. */
export async function followActivity(activity: ActivityRecord): Promise<void> {
  const { sigId, ownerAddress: account = '' } = activity;
  // Nothing is awaited between this check and the next line, so two calls for the same transaction
  // can't both start polling.
  if (followed.has(sigId)) return;
  followed.add(sigId);
  // If the record was removed in the meantime, the reducer ignores the update and doesn't bring it
  // back.
  const write = (receiptStatus: ReceiptStatus) =>
    store.dispatch(updateLocalActivity({ account, changes: { sigId, receiptStatus } }));
  try {
    const outcome = await awaitOutcome(activity);
    if (!outcome) return;
    write(outcome);
    // 'failed' and 'dropped' are final. Only 'confirmed' is a passing state, which becomes
    // 'succeed' after half a second.
    if (outcome !== 'confirmed') return;
    await sleepAsync(SHOWN_AS_CONFIRMED_MS);
    write('succeed');
  } catch (error) {
    Log.error('followActivity', error);
  } finally {
    // Runs on every way out, including errors, so that a later call can follow the transaction
    // again.
    followed.delete(sigId);
  }
}

/** Follows what was still under way when the app was closed. */
export function followPendingActivities(): void {
  // The loops go over the state as it was before the updates below. A record found as 'confirmed'
  // thus still reads so at the second check and isn't followed.
  const { entities } = store.getState().localActivities.items;
  for (const { data } of Object.values(entities)) {
    for (const activity of Object.values(data)) {
      // The app was closed during the short pause before 'succeed' was written. The outcome is
      // known, so the chain needn't be asked again.
      if (activity.receiptStatus === 'confirmed') {
        store.dispatch(
          updateLocalActivity({
            account: activity.ownerAddress ?? '',
            changes: { sigId: activity.sigId, receiptStatus: 'succeed' },
          }),
        );
      }
      // Not awaited, so that one slow transaction doesn't hold up the others. `followActivity`
      // catches its own errors.
      if (activity.receiptStatus === 'processing') void followActivity(activity);
    }
  }
}

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 30_000;
/**
 * The pauses are 1000, 1100, 1210 ms and so on. The 36th is about 28 seconds, and from the 37th on
 * the limit of 30 seconds applies.
 */
const SLOWING = 1.1;

/** Nothing once the record is gone: the server lists the transaction, or the account was removed. */
async function awaitOutcome(activity: ActivityRecord): Promise<ReceiptStatus | undefined> {
  const { chainId, txHash: hash, fromAddress: from = '', nonce = 0 } = activity;
  const provider = getProvider({ chainId });
  // The record is looked for before every round, so once it is removed, polling ends after the
  // current round.
  for (let pauseMs = FIRST_PAUSE_MS; isStillLocal(activity); pauseMs *= SLOWING) {
    try {
      const receipt = await provider.waitForTransaction(hash, 1, 0);
      // A status of 0 means that the transaction was mined but reverted.
      if (receipt) return receipt.status === 0 ? 'failed' : 'confirmed';
    } catch (error) {
      // The chain refused it after all. A silent chain is no answer, and doesn't get here.
      Log.error('awaitOutcome', error);
      return 'dropped';
    }
    // Asked only while there is no receipt, since a mined transaction uses up its own nonce too.
    // Once another one has taken the nonce, this one can't be mined any more.
    if (await provider.isReplaced({ hash, from, nonce })) return 'dropped';
    await sleepAsync(Math.min(pauseMs, LONGEST_PAUSE_MS));
  }
  return undefined;
}

function isStillLocal({ ownerAddress = '', sigId }: ActivityRecord): boolean {
  // Reads the store anew each time, because the `activity` passed in is a snapshot and doesn't
  // show a removal. A missing account counts as a removed record.
  const { items } = store.getState().localActivities;
  return getAccountLocalActivity(items, ownerAddress)?.data[sigId] !== undefined;
}
