/*
 * Tests the two ways in which chosen tokens get stored: going back, and unmounting without
 * navigation. `openChooser` mounts the hook in a real stack navigator, since the hook listens to
 * navigation events, and `Chooser` hands the hook's latest result to the tests through `tokens`.
 * The tests then act on that result and read the outcome from the store.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { Sig } from 'app/chains/Sig';
import type { MainParams } from 'app/core/navigation/routes';
import { setEditingAssetList, setIgnoreToken } from 'app/holdings/portfolioSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import type { TokenRow } from './TokenRow';
import { useChosenTokens } from './useChosenTokens';

const Stack = createNativeStackNavigator<MainParams>();
const account = `0x${'a'.repeat(40)}`;

/**
 * The digit fills the address and names the token: '1' gives 0x111…, 'Token 1' and 'T1'. The
 * signature always uses chain 2020, even if the row gets another `chainId`.
 */
const toRow = (digit: string, chainId = 2020): TokenRow => {
  const address = `0x${digit.repeat(40)}`;
  const sigId = Sig.craft(2020, address);
  const known = { name: `Token ${digit}`, symbol: `T${digit}`, logoUrl: '', isNative: false };
  return { ...known, sigId, address, chainId, isCustom: true, found: { decimals: 6 } };
};

/**
 * Replaced on each render of `Chooser`, so read it anew for every call instead of keeping a copy.
 */
let tokens: ReturnType<typeof useChosenTokens> | undefined;
const Chooser = () => {
  tokens = useChosenTokens();
  return null;
};

async function openChooser() {
  // Every request gets an empty JSON object, so the tests don't depend on a server.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({}));
  const { store, wrapper } = await openTestStore();
  const owner = { address: account, index: 0, type: 'seed_phrase' as const, walletId: 'w' };
  store.dispatch(setCurrentAccount({ ...owner, hdPath: '', nickname: '' }));
  const navigation = createNavigationContainerRef<MainParams>();
  const { unmount } = await render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Null} />
        <Stack.Screen name="ManageTokens" component={Chooser} />
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper },
  );
  // `ManageTokens` is opened on top of `Home`, so that `goBack` has a screen to return to.
  await act(() => navigation.navigate('ManageTokens'));
  return { store, navigation, unmount };
}

test('leaving the screen stores the found tokens that are switched on, each once and not hidden', async () => {
  const { store, navigation } = await openChooser();
  // Chain 9 stands for a network that `findNetwork` doesn't know, so the last row can't become a
  // custom token.
  const [kept, dropped, removed, unreachable] = [toRow('1'), toRow('2'), toRow('3'), toRow('4', 9)];
  // Hidden beforehand, to show that storing a token also makes it visible again.
  store.dispatch(setIgnoreToken({ account, sigId: kept.sigId, nextState: true }));
  store.dispatch(setEditingAssetList(true));
  for (const row of [kept, dropped, removed, unreachable])
    await act(() => tokens?.choose(row, true));
  await act(() => tokens?.choose(dropped, false));
  // Switching the token off and on again must not leave it in the list twice.
  await act(() => tokens?.choose(kept, false));
  await act(() => tokens?.choose(kept, true));
  await act(() => tokens?.forget(removed.sigId));
  // Until the screen closes, choices exist only in the hook's state.
  expect(store.getState().portfolio.customTokens).toEqual({});

  await act(() => navigation.goBack());

  const { customTokens, ignoreTokens, editingAssetList } = store.getState().portfolio;
  expect(Object.values(customTokens[account] ?? {})).toMatchObject([
    { sigId: kept.sigId, configId: '2020', decimals: '6', symbol: 'T1' },
  ]);
  expect(ignoreTokens[account]?.[kept.sigId]).toBeFalsy();
  expect(editingAssetList).toBe(false);
});

test('found tokens are also stored when the lock replaces the screen', async () => {
  const { store, unmount } = await openChooser();
  const row = toRow('1');
  await act(() => tokens?.choose(row, true));

  await unmount();

  // The array makes the whole `sigId` one key. As a plain string, any dots in it would be read as
  // a path.
  expect(store.getState().portfolio.customTokens[account]).toHaveProperty([row.sigId]);
});
