/*
 * Runs the hooks for token answers against the sandbox's chain and the test store. The first test
 * records the decimals at each render while a second token is added under network faults. The
 * second one checks that an answer from the contract isn't enough until the account's lists have
 * been loaded.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { setActiveChainConfigIds } from 'app/chains/state/chainConfigsSlice';
import { store } from 'app/core/store/access';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { reloadCollections } from '../collections/collections';
import { fetchDecimals } from '../tokens/fetchDecimals';
import { reloadFungibleTokens } from '../tokens/fungibleTokens';
import { useHaveAnswered, useTokenAnswers } from './useTokenAnswers';

const FUSD = '0x2020000000000000000000000000000000000001';
const WETH = '0x2020000000000000000000000000000000000003';

const sandbox = provideSandbox();

test("a token's decimals stay while those of another token can't be read", async () => {
  await openTestStore();
  // Filled during rendering, so that even a value that is gone by the next check of `waitFor` is
  // recorded.
  const shown: unknown[] = [];
  const read = ({ tokens }: { tokens: string[] }) => {
    const answers = useTokenAnswers(2020, tokens);
    shown.push(answers.get(FUSD)?.decimals);
    return answers;
  };
  const { result, rerender } = await renderHook(read, { initialProps: { tokens: [FUSD] } });
  await waitFor(() => expect(result.current.size).toBe(1), { timeout: 30_000 });
  // Drops the renders before the first answer, in which the decimals were still `undefined`.
  shown.length = 0;
  await sandbox.addFault('/chains/2020/', { drop: 'request', times: 2 });
  await rerender({ tokens: [FUSD, WETH] });
  // A token whose read fails is left out of the map, and the hook asks again 3 seconds later, so
  // this wait must outlast such rounds.
  await waitFor(() => expect(result.current.size).toBe(2), { timeout: 30_000 });
  expect(new Set(shown)).toEqual(new Set([6]));
}, 70_000);

test("the account's lists must have loaded, too", async () => {
  const { wrapper } = await openTestStore();
  const account = { address: ALICE.toLowerCase(), index: 0, type: 'seed_phrase' as const };
  store.dispatch(setCurrentAccount({ ...account, walletId: 'w', hdPath: '', nickname: '' }));
  store.dispatch(setActiveChainConfigIds(['2020']));
  await fetchDecimals(2020, FUSD);
  const { result } = await renderHook(
    () => [useTokenAnswers(2020, [FUSD]).size, useHaveAnswered(2020, [FUSD])],
    { wrapper },
  );
  // This state must be seen before `SLOW_NETWORK_MS` has passed, because the hook then returns
  // `true` even without the lists.
  await waitFor(() => expect(result.current).toEqual([1, false]));
  await act(async () => {
    await store.dispatch(reloadFungibleTokens());
    await store.dispatch(reloadCollections());
  });
  await waitFor(() => expect(result.current).toEqual([1, true]));
}, 70_000);
