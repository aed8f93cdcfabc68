/*
 * Checks how `listActivities` merges the server's pages with records of this device. `toRecord`
 * and `toPage` build both inputs, and the expected lists are written as hashes in order, such as
 * 'x c b'. The shared pages `first` and `last` overlap in 'b', so each case that loads both also
 * checks that a repeated record appears once.
 */
import { $activity, type ReceiptStatus } from './ActivityRecord';
import { listActivities } from './listActivities';

const toRecord = (hash: string, time: number, status: ReceiptStatus = 'succeed', chainId = 2020) =>
  $activity.parse({
    tx_hash: hash,
    chain_id: chainId,
    receipt_status: status,
    block_info: { block_timestamp: time },
  });

function toPage(items: ReturnType<typeof toRecord>[], cursor?: string) {
  const entities = Object.fromEntries(items.map(item => [item.sigId, item]));
  return { ids: Object.keys(entities), items, entities, cursor };
}

const onFork = (record: ReturnType<typeof toRecord>) => ({
  ...record,
  customNetworkId: 'http://fork.example/',
});

/**
 * The cursor says that older pages exist. With `first` alone, a decided record of time 50 is
 * therefore held back, while after `last`, which has no cursor, it goes to the end.
 */
const first = toPage([toRecord('c', 300), toRecord('b', 200)], 'next');
const last = toPage([toRecord('b', 200), toRecord('a', 100)]);

// Each row holds the name, the loaded pages, the local record and the expected hashes. For the tie
// at time 200, `byTime` gives 0 against 'b' and -100 against 'a', so 'x' lands between them.
test.each([
  ['in an empty list', [toPage([])], toRecord('x', 1, 'processing'), 'x'],
  ['before the server has responded', [], toRecord('x', 1, 'processing'), 'x'],
  [
    'at the top while it is pending, even if the clock is slow',
    [first],
    toRecord('x', 1, 'processing'),
    'x c b',
  ],
  ['at the top if it was mined after all others', [first], toRecord('x', 310), 'x c b'],
  ['by its time, after others of the same time', [first, last], toRecord('x', 200), 'c b x a'],
  ['at the end if it is the oldest', [first, last], toRecord('x', 50, 'failed'), 'c b a x'],
  ['only once the page for its time is loaded', [first], toRecord('x', 50), 'c b'],
  ['only once if the server lists it too', [first], toRecord('c', 310, 'processing'), 'c b'],
  ['on its own chain only', [first], toRecord('x', 310, 'processing', 1), 'c b'],
  ['on its own custom network only', [first], onFork(toRecord('x', 310)), 'c b'],
])('a transaction from this device is listed %s', (_where, pages, local, hashes) => {
  const list = listActivities(pages, [local], { chainId: 2020 });
  expect(list.map(({ txHash }) => txHash).join(' ')).toBe(hashes);
  // A pending 'x' of time 1 stands above 'c' of time 300 and must have taken over 300, or the
  // times wouldn't descend.
  const times = list.map(({ blockInfo }) => blockInfo?.blockTimestamp ?? 0);
  expect(times).toEqual(times.toSorted((a, b) => b - a));
});

test('of two transactions in the same second, the later nonce comes first', () => {
  const [approval, swap] = [toRecord('approval', 310), toRecord('swap', 310)];
  approval.nonce = 9;
  swap.nonce = 10;
  const list = (pages: (typeof first)[], local: (typeof swap)[]) =>
    listActivities(pages, local, { chainId: 2020 }).map(({ txHash }) => txHash);
  // The times are equal, so the nonces decide: 9 - 10 is negative, which puts the swap first.
  expect(list([first], [approval, swap])).toEqual(['swap', 'approval', 'c', 'b']);
  // The server may list only one of them so far.
  expect(list([toPage([approval])], [swap])).toEqual(['swap', 'approval']);
});

test('a token’s list contains only the transactions that moved it', () => {
  const token = '0x2020000000000000000000000000000000000AbC';
  const coins = toRecord('x', 310);
  const transfer = { token_standard: 'erc20', decimals: 0, token_address: token };
  const { tokenTransfers } = $activity.parse({
    tx_hash: '',
    chain_id: 2020,
    token_transfers: [transfer],
  });
  // The copy needs its own `sigId`, because both records have the same hash and the result must
  // tell them apart. The token is passed in lower case, so this also checks that the case of
  // addresses doesn't matter.
  const local = [coins, { ...coins, sigId: 'moved', tokenTransfers }];
  const list = listActivities([], local, { chainId: 2020 }, token.toLowerCase());
  expect(list.map(({ sigId }) => sigId)).toEqual(['moved']);
});
