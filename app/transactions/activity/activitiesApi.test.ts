/** @jest-environment node */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import type { Fault } from '../../../sandbox/http/Faults.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { activitiesApi } from './activitiesApi';

/**
 * The endpoints' own paths begin with `/proxy`. The sandbox sees them with `/manager` in front, so
 * the faults and the expected URL need it.
 */
const PUBLIC = '/manager/proxy/v3/public';

const sandbox = provideSandbox();

/**
 * By default, this is the answer for an empty list: `items` of `null` are read as none, and an
 * empty cursor means that no page follows.
 */
const answer = (items: Fault['json'] = null, cursor = '') => ({
  data: { items, paging: { cursor } },
});
/**
 * With 3 decimals, the raw value 1500 is 1.5 whole coins.
 */
const coin = { token_standard: 'native', decimals: 3, raw_value: '1500', direction: 'out' };

test('fetches an account’s activities page by page, without invalid parts', async () => {
  // Faults are contained at different levels. An unknown `tx_kind` costs just that field. A
  // balance change without a token standard is dropped, but one with an exponent in its amount
  // stays without a `value`. The last two activities are dropped entirely: one has an object where
  // a list belongs, the other has no hash.
  const first = answer(
    [
      {
        tx_hash: '0x1',
        chain_id: 2020,
        tx_kind: 'send',
        balance_diffs: [coin, { decimals: 3 }, { ...coin, raw_value: '1e9999999' }],
      },
      { tx_hash: '0x2', chain_id: 2020, tx_kind: 'teleport' },
      { tx_hash: '0x3', chain_id: 2020, balance_diffs: {} },
      { chain_id: 2020 },
    ],
    'two',
  );
  const last = answer([
    { tx_hash: '0x4', chain_id: 2020, token_transfers: null, block_info: null },
  ]);
  // Each answer serves one request, so the order in which they are added is the order of the
  // pages.
  await sandbox.addFault(PUBLIC, { json: first, times: 1 });
  await sandbox.addFault(PUBLIC, { json: last, times: 1 });
  const mark = await sandbox.mark();
  const { store } = await openTestStore();
  const { initiate } = activitiesApi.endpoints.activities;
  const list = { addresses: [ALICE], chain_ids: [2020] };
  await store.dispatch(initiate({ ...list, limit_per_chain: 10 }));
  // The missing limit doesn't start a new list, since the cache key consists of the endpoint,
  // account and chain. So this call appends the page after cursor "two" to the list loaded before.
  const { data, hasNextPage } = await store.dispatch(initiate(list, { direction: 'forward' }));

  expect(hasNextPage).toBe(false);
  expect(data?.pages.map(({ ids }) => ids)).toEqual([['2020_0x1', '2020_0x2'], ['2020_0x4']]);
  expect(data?.pages[0]?.items).toMatchObject([
    {
      txKind: 'send',
      balanceDiffs: [{ value: '1.5', direction: 'out' }, { value: undefined }],
      tokenTransfers: [],
    },
    { txKind: undefined },
  ]);
  const asked = (await sandbox.requestsSince(mark)).map(({ body }) => JSON.parse(body));
  expect(asked).toMatchObject([
    { ...list, limit_per_chain: 10 },
    { ...list, cursor: 'two' },
  ]);
});

test('fetches a token’s transfers from the token’s own URL', async () => {
  await sandbox.addFault(PUBLIC, { json: answer(), times: 1 });
  const mark = await sandbox.mark();
  const { store } = await openTestStore();
  const { data } = await store.dispatch(
    activitiesApi.endpoints.fungibleActivities.initiate({
      chain_id: 1,
      token_address: BOB,
      addresses: [ALICE],
      limit: 10,
    }),
  );
  expect(data?.pages).toMatchObject([{ ids: [], items: [] }]);
  const [asked] = await sandbox.requestsSince(mark);
  expect(asked?.url).toBe(`${PUBLIC}/1/transfers/fungible/${BOB}`);
  // The chain and the token are in the URL and must not be repeated in the body. The first page
  // has no cursor, and JSON omits an undefined one.
  expect(JSON.parse(asked?.body ?? '')).toEqual({ addresses: [ALICE], limit: 10 });
});
