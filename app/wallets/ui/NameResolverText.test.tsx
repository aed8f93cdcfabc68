/*
 * Checks how names are fetched, cached and shown, with a sandbox that answers the requests, logs
 * them and can be told to fail. A typical test takes a mark, acts, and then looks at the requests
 * logged since that mark. The tests dispatch to the imported `store` while the components read the
 * one from `openTestStore`, so both must be the same store for a dispatch to reach the screen.
 */
import { setupListeners } from '@reduxjs/toolkit/query';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { getKNSName, knsApi, prefetchNames, useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { addChainConfig, setCurrentConfigId } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { store } from 'app/core/store/access';
import { SorrelProvider } from 'app/design-system';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { ALICE, BOB, MALLORY } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { NameResolverText } from './NameResolverText';

const sandbox = provideSandbox();
let wrapper: (props: PropsWithChildren) => React.JSX.Element;

// Each test gets a newly opened store and a wrapper bound to it, so that names cached by one test
// don't answer the requests of the next.
beforeEach(async () => {
  const { store } = await openTestStore();
  wrapper = ({ children }) => (
    <Provider store={store}>
      <SorrelProvider>{children}</SorrelProvider>
    </Provider>
  );
});

/**
 * Counts only requests to chain paths, so other traffic to the sandbox doesn't disturb the totals.
 */
const countRequests = async (mark: number) =>
  (await sandbox.requestsSince(mark)).filter(({ url }) => url.startsWith('/chains/')).length;

test('names that were fetched for all accounts show without a request', async () => {
  // The addresses are fetched in lower case but shown as the constants spell them: a difference in
  // letter case must not cost a request.
  await prefetchNames([ALICE.toLowerCase(), MALLORY.toLowerCase()]);
  const mark = await sandbox.mark();
  await render(
    <>
      <NameResolverText address={ALICE} fallbackName="Savings" suffix=" (you)" />
      <NameResolverText address={MALLORY} fallbackName="Account 3" suffix=" (you)" />
    </>,
    { wrapper },
  );
  expect(screen.getByText('alice.kel')).toBeOnTheScreen();
  // Both components have a suffix, but it follows only a name from the name service. MALLORY has
  // none and shows the fallback alone, hence one match and not two.
  expect(screen.getAllByText(' (you)')).toHaveLength(1);
  expect(screen.getByText('Account 3')).toBeOnTheScreen();
  // Zero also covers MALLORY: that an address has no name must be cached too.
  await expect(countRequests(mark)).resolves.toBe(0);
});

test('looking up a name also caches it for its address, unless the address has another primary name', async () => {
  await prefetchNames([ALICE]);
  const { initiate } = knsApi.endpoints.multicallGetAddresses;
  // `savings.kel` belongs to ALICE, whose cached name is `alice.kel`, so this lookup must not
  // replace it. BOB has nothing cached yet and gets `bob.kel`.
  await store.dispatch(initiate(['savings.kel', 'nobody.kel', 'bob.kel'], { subscribe: false }));
  const mark = await sandbox.mark();
  await expect(Promise.all([ALICE, BOB].map(getKNSName))).resolves.toEqual([
    'alice.kel',
    'bob.kel',
  ]);
  await expect(countRequests(mark)).resolves.toBe(0);
});

test('names are never fetched from a custom node of their chain', async () => {
  // The word "mallory" in the query marks this node, so that its requests can be found in the log.
  const rpcUrl = 'http://localhost:8082/chains/2020/rpc?of=mallory';
  // The custom config is added first and then made current by its RPC URL, which serves as its id.
  store.dispatch(addChainConfig({ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl, isCustom: true }));
  store.dispatch(setCustomRPCEnabled(true));
  store.dispatch(setCurrentConfigId(rpcUrl));
  const mark = await sandbox.mark();
  await expect(getKNSName(ALICE)).resolves.toBe('alice.kel');
  const asked = await sandbox.requestsSince(mark);
  expect(asked.filter(({ url }) => url.includes('mallory'))).toEqual([]);
});

test('a new address never shows the name of the previous one', async () => {
  const onKnown = jest.fn();
  const show = (address: string) => (
    <NameResolverText
      address={address}
      shouldFallbackToAddress
      handleSetIsKNSName={onKnown}
      testID="name"
    />
  );
  const { rerender } = await render(show(ALICE), { wrapper });
  await waitFor(() => expect(screen.getByTestId('name')).toHaveTextContent('alice.kel'));
  expect(onKnown).toHaveBeenLastCalledWith(true);

  // With the requests failing, BOB's name can't arrive and hide a leftover of ALICE's.
  await sandbox.addFault('/chains/2020/', { status: 500 });
  await rerender(show(BOB));
  // Checked without `waitFor`, since a wait would let an old name pass if it vanished a moment
  // later. The loading placeholder has the same `testID`, so the element is found in that state
  // too.
  expect(screen.getByTestId('name')).not.toHaveTextContent('alice.kel');
  expect(onKnown).toHaveBeenLastCalledWith(false);
  await waitFor(() => expect(screen.getByTestId('name')).toHaveTextContent('0x7099•••dc79C8'));
});

test('a name loads once the device is online again, and stays if a later request fails', async () => {
  const goOnline = () =>
    act(async () => {
      // The custom handler replaces the default listeners and reports the device as online at
      // once. Queries with `refetchOnReconnect` then fetch again.
      setupListeners(store.dispatch, (dispatch, { onOnline }) => {
        dispatch(onOnline());
        return () => undefined;
      });
    });
  await sandbox.addFault('/chains/2020/', { status: 500 });
  await render(<NameResolverText address={ALICE} fallbackName="Savings" />, { wrapper });
  // The fallback replaces the placeholder only once the request has failed, so this also waits for
  // the failure.
  await waitFor(() => expect(screen.getByText('Savings')).toBeOnTheScreen());
  await sandbox.clearFaults();
  await goOnline();
  await waitFor(() => expect(screen.getByText('alice.kel')).toBeOnTheScreen());

  await sandbox.addFault('/chains/2020/', { status: 500 });
  // Reads the cache entry itself, because the screen is expected not to change when the request
  // fails.
  const readName = () => knsApi.endpoints.getName.select(ALICE)(store.getState());
  await goOnline();
  // Without this wait, the next line would pass before the second request had failed.
  await waitFor(() => expect(readName().isError).toBe(true));
  expect(screen.getByText('alice.kel')).toBeOnTheScreen();
});

test('the response for a previously typed name is dropped', async () => {
  // Holds back one request only: the one for `bob.kel`. The one for `savings.kel` is then answered
  // first.
  await sandbox.addFault('/chains/2020/', { hold: true, times: 1 });
  const mark = await sandbox.mark();
  const { result, rerender } = await renderHook(useKnsGetAddressWithPN, {
    wrapper,
    initialProps: 'bob.kel',
  });
  // The first request must be out before the name changes, or the hold would catch the request for
  // the second name.
  await waitFor(async () => expect(await countRequests(mark)).toBe(1));
  await rerender('savings.kel');
  // Collects the address at each check, so that BOB's address is noticed even if it shows only
  // briefly.
  const seen = new Set<unknown>();
  await waitFor(() => {
    seen.add(result.current.address);
    expect(result.current).toMatchObject({ isLoading: false, primaryName: 'alice.kel' });
  });
  // Ends the hold and leaves 400 ms for the late response to arrive and, if it weren't dropped, to
  // change the result.
  await act(async () => {
    await sandbox.clearFaults();
    await new Promise(resolve => setTimeout(resolve, 400));
  });
  expect([...seen, result.current.address]).not.toContain(BOB);
  expect(result.current.address).toBe(ALICE);
});
