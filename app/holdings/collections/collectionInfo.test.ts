/*
 * Reads a collection's details through the API endpoint against a sandbox server and checks both
 * the parsed result and the refusals. Faults added to the sandbox change the served answer for one
 * path, and a spy on `Toast.arise` shows what the user is told.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { collectionInfoApi } from './collectionInfo';

const BIRDS = '0x2020000000000000000000000000000000000721';
/**
 * Must equal the path that the endpoint requests for this chain, account and contract, or the
 * faults would not apply.
 */
const DETAIL = `/manager/proxy/v3/public/2020/portfolio/${ALICE}/collections/${BIRDS}/detail`;

const sandbox = provideSandbox();
const arise = jest.spyOn(Toast, 'arise');

// Forgets earlier calls but keeps the spy, so a toast from one case can't satisfy the next.
beforeEach(() => void arise.mockClear());

async function readDetail(chainConfigId = '2020') {
  const { store } = await openTestStore();
  const query = { chainConfigId, account: ALICE, collectionAddress: BIRDS };
  return store.dispatch(collectionInfoApi.endpoints.collectionInfo.initiate(query));
}

test('a collection has its statistics, and default names if it has none', async () => {
  const { data } = await readDetail();
  expect(data).toMatchObject({ name: 'Field Birds', symbol: 'BIRD', amount: 4, totalOwners: 3 });
  // The banner falls back to the logo. Below, with the logo removed, both are therefore empty.
  expect(data?.bannerUrl).toBe(data?.logoUrl);

  await sandbox.addFault(DETAIL, { remove: ['/data/name', '/data/symbol', '/data/logo'] });
  await expect(readDetail()).resolves.toMatchObject({
    data: { name: 'Unknown Collection', symbol: 'UNKNOWN', logoUrl: '', bannerUrl: '' },
  });
});

// The second row alters nothing in the answer, so the unknown network ID alone must cause the
// refusal.
test.each([
  ['a contract that is not a collection', '2020', { '/data/standard': 'erc20' }],
  ['a network that the wallet does not know', '4711', {}],
])('%s is refused with an error toast', async (_what, chainConfigId, set) => {
  await sandbox.addFault(DETAIL, { set });
  await expect(readDetail(chainConfigId)).resolves.toMatchObject({ isError: true });
  expect(arise).toHaveBeenCalledWith({
    content: 'Failed to fetch collection info',
    intent: 'danger',
    duration: 5000,
  });
});
