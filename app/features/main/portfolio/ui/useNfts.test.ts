/*
 * Mounts `useCollectionNfts` twice on one store and checks, by the requests that reach the
 * sandbox, which pages a reopened collection asks for. The first visit loads both pages, and the
 * second must start again from the first page alone.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { Sig } from 'app/chains/Sig';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { store } from 'app/core/store/access';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { CROESUS } from '../../../../../sandbox/chains/croesus.ts';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { useCollectionNfts } from './useNfts';

const address = '0x2020000000000000000000000000000000000723';
const sandbox = provideSandbox();

test('reopening a collection fetches its first page, and the others when the user scrolls to them', async () => {
  const { wrapper } = await openTestStore();
  const account = { address: CROESUS.toLowerCase(), index: 0, type: 'seed_phrase' as const };
  store.dispatch(setCurrentAccount({ ...account, walletId: 'w', hdPath: '', nickname: '' }));
  const collection = {
    sigId: Sig.craft(2020, address),
    chainConfigId: '2020',
    chainId: 2020,
    address,
    name: 'Odd Birds',
  } as Parameters<typeof useCollectionNfts>[0];
  // Both visits share the wrapper, and with it the cache. That makes the second one a reopening.
  const open = () => renderHook(() => useCollectionNfts(collection), { wrapper });

  const first = await open();
  await waitFor(() => expect(first.result.current.nfts).toHaveLength(6));
  await act(() => first.result.current.loadMore());
  await waitFor(() => expect(first.result.current.nfts).toHaveLength(11));
  await first.unmount();

  // Set after the first visit has ended, so that its requests don't count below.
  const mark = await sandbox.mark();
  const again = await open();
  // There is no waiting here: the six must come straight from the cache, which the unmounting cut
  // from 11 items to its first page.
  expect(again.result.current.nfts).toHaveLength(6);
  await act(() => again.result.current.loadMore());
  await waitFor(() => expect(again.result.current.nfts).toHaveLength(11));
  // A reconnection must not refetch the pages, one after the other.
  await act(() => {
    // The running queries are awaited too, so that a refetch would be finished, and its requests
    // counted, before the check.
    store.dispatch(walletManagerApi.internalActions.onOnline());
    return Promise.all(store.dispatch(walletManagerApi.util.getRunningQueriesThunk()));
  });
  const asked = (await sandbox.requestsSince(mark)).filter(({ url }) => url.endsWith('/items'));
  // The first page is asked for without a cursor, the second with '6'. A refetch after the
  // reconnection would add more entries.
  expect(asked.map(({ body }) => JSON.parse(body).cursor)).toEqual([undefined, '6']);
}, 70_000);
