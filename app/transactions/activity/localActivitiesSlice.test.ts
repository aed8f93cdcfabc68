/*
 * Fills the store with records of sent transactions, saves it, and opens a second store on the
 * same device, whose memory refuses to read large entries. The settings serve as the probe:
 * `showBalance` is set to false first and must still be false after reopening. The three tests
 * reach the size in different ways: by many records, by long records, and by a single huge one
 * that is still pending. They also check which records survive, since trimming must spare pending
 * and recent ones.
 */
import { setShowBalance } from 'app/core/settings/settingsSlice';
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { jsonRpcScanSchema } from 'app/transactions/scan/scanAnswer';
import { scanApi } from 'app/transactions/scan/scanApi';
import { toTransactionScan } from 'app/transactions/scan/transactionScan';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import { recordActivity } from '../sending/sentFromHere';
import { addLocalActivity, type LocalActivity, updateLocalActivity } from './localActivitiesSlice';
import { toSentActivity } from './toSentActivity';

/** Can't read entries above 2 MB, like Android. */
class AndroidMemory extends DeviceMemory {
  /**
   * Only reading fails, so an entry that is too long can be saved without an error and shows up
   * when the next store is opened. The limit is 2,097,152, compared with the length of the text in
   * characters.
   */
  override async get(key: string): Promise<string | undefined> {
    const text = await super.get(key);
    if (text && text.length > 2 * 2 ** 20) throw new Error('Row too big to fit into CursorWindow');
    return text;
  }
}

const toHash = (number: number) => `0x${number.toString(16).padStart(64, '0')}`;

/** Copies of a record, one per minute. */
function toRecords(template: LocalActivity, count: number): LocalActivity[] {
  // The store keys records by `sigId`, so it has to change along with the hash, or all copies
  // would overwrite one another. Record 0 has time 0 and is the oldest; record 399 has time
  // 23,940.
  return Array.from({ length: count }, (_, number) => {
    const txHash = toHash(number);
    const blockInfo = { blockTimestamp: number * 60, blockNumber: undefined, blockHash: undefined };
    return { ...template, txHash, sigId: `2020_${txHash}`, blockInfo };
  });
}

/** Adds the transfers of that many NFTs, as a game may cause them. */
function addMoves(record: LocalActivity, count: number): LocalActivity {
  const piece = {
    from: ALICE,
    to: BOB,
    tokenAddress: ALICE,
    tokenStandard: 'erc721' as const,
    name: 'Pieces of a game',
    logo: 'https://pieces.example/logo.png',
    tokenId: '123',
    symbol: 'PIECE',
    decimals: 0,
    rawValue: '1',
    value: '1',
    direction: 'in' as const,
  };
  // The entries share one object in memory, but JSON writes each of them out. With both lists set,
  // a count of 20 adds 40 pieces to the stored text.
  const moved = Array.from({ length: count }, () => piece);
  return { ...record, tokenTransfers: moved, balanceDiffs: moved };
}

test('the stored settings stay readable after thousands of transactions that no server lists', async () => {
  const device = new AndroidMemory();
  const { store, save } = await openTestStore(device);
  store.dispatch(setShowBalance(false));
  const request = { chainId: 2020, from: ALICE, to: BOB, value: '1', nonce: 0, hash: toHash(0) };
  const template = toSentActivity(request);
  const account = ALICE.toLowerCase();
  // The pending record is the oldest of all, so it would be the first to go if trimming counted
  // it.
  const [waiting, ...decided] = toRecords(template, 2500);
  if (!waiting) throw new Error('There are no records');
  store.dispatch(addLocalActivity({ account, activity: waiting }));
  for (const activity of decided) {
    store.dispatch(addLocalActivity({ account, activity }));
    // Adding a record trims nothing. The update does, and the new status is what makes this record
    // one of those that can be dropped.
    const changes = { sigId: activity.sigId, receiptStatus: 'succeed' } as const;
    store.dispatch(updateLocalActivity({ account, changes }));
  }
  await save();
  const { settings, localActivities } = (await openTestStore(device)).store.getState();
  expect(settings.showBalance).toBe(false);
  const kept = Object.keys(localActivities.items.entities[account]?.data ?? {});
  // Of the decided records 1 to 2499, the newest 500 remain, which are 2000 to 2499. The order of
  // the keys counts too: the pending record was added first and stays first.
  expect(kept).toEqual([waiting, ...decided.slice(-500)].map(({ sigId }) => sigId));
});

test('the stored settings stay readable after hundreds of transactions with twenty NFTs each', async () => {
  const device = new AndroidMemory();
  const { store, save } = await openTestStore(device);
  store.dispatch(setShowBalance(false));
  const request = { chainId: 2020, from: ALICE, to: BOB, value: '1', nonce: 0, hash: toHash(0) };
  const template = addMoves(toSentActivity(request), 20);
  const account = ALICE.toLowerCase();
  // 400 records stay below the limit of 500, so only the limit on their total length can remove
  // any of them.
  for (const activity of toRecords(template, 400)) {
    store.dispatch(addLocalActivity({ account, activity }));
    const changes = { sigId: activity.sigId, receiptStatus: 'succeed' } as const;
    store.dispatch(updateLocalActivity({ account, changes }));
  }
  await save();
  const { settings, localActivities } = (await openTestStore(device)).store.getState();
  expect(settings.showBalance).toBe(false);
  const kept = Object.keys(localActivities.items.entities[account]?.data ?? {});
  // The test names one record near each end instead of a count, because the number that fits
  // depends on the length of a record.
  expect(kept).toContain(`2020_${toHash(399)}`);
  expect(kept).not.toContain(`2020_${toHash(1)}`);
});

test('the stored settings stay readable while a payment with a token of an endless name is pending', async () => {
  const device = new AndroidMemory();
  const { store, save } = await openTestStore(device);
  store.dispatch(setShowBalance(false));
  const request = { chainId: 2020, from: ALICE, to: BOB, value: '1', nonce: 0, hash: toHash(0) };
  // The name alone has 2,097,152 characters, so an entry that contains it and anything else is too
  // long. Trimming skips pending records, so the details must be left out when the record is
  // created.
  const asset = { type: 'erc20', address: BOB, decimals: 18, name: 'x'.repeat(2 * 2 ** 20) };
  const simulation = {
    status: 'success',
    assets_diffs: [{ asset_type: 'erc20', asset, in: [{ raw_value: '1' }] }],
  };
  const validation = { status: 'success', result_type: 'benign' };
  // `toSentActivity` looks up the scan by the request without its hash and nonce, so the scan has
  // to be stored under the same content.
  const { hash, nonce, ...content } = request;
  const scan = jsonRpcScanSchema.parse({ simulation, validation });
  const asked = toTransactionScan(content);
  // This must be finished before `toSentActivity` runs, which reads the scan synchronously and
  // would otherwise describe the payment without the long name.
  await store.dispatch(scanApi.util.upsertQueryData('jsonRpcScan', asked, scan));
  const activity = toSentActivity(request);
  const { sigId } = activity;
  recordActivity(activity);
  await save();
  const { settings, localActivities } = (await openTestStore(device)).store.getState();
  expect(settings.showBalance).toBe(false);
  // The record itself must survive, even though its details don't. The path is an array so that
  // the ID is taken as a single key.
  expect(localActivities.items.entities[ALICE.toLowerCase()]?.data).toHaveProperty([sigId]);
});
