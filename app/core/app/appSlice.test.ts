/*
 * Feeds actions straight to the reducer, without a store, starting from the state that it returns
 * for `undefined`. The tests cover its reaction to wallet events, the ids of dApps and partial
 * updates of a size.
 */
import { appLocked, appUnlocked, walletReset } from 'app/core/store/walletEvents';
import {
  appReducer,
  selectAllDApps,
  setQuickAccessDApps,
  updateWindowDimensions,
} from './appSlice';

const initial = appReducer(undefined, { type: '' });

test.each([appLocked, walletReset])('$type locks the app', event => {
  // Unlocks first: the initial state is locked already, so a lock event on it would prove nothing.
  const unlocked = appReducer(initial, appUnlocked());
  expect([unlocked.isUnlocked, appReducer(unlocked, event()).isUnlocked]).toEqual([true, false]);
});

test('the id of a quick-access dApp consists of its first category and its URL', () => {
  const dApp = (url: string, ...categories: string[]) => ({
    id: '1',
    title: '',
    url,
    icon: '',
    categories,
    description: '',
  });
  const { quickAccessDApps } = appReducer(
    initial,
    setQuickAccessDApps([dApp('a', 'game', 'x'), dApp('a', 'game'), dApp('a', 'swap'), dApp('a')]),
  );
  // Two of the four dApps share `game_a`, because only the first category counts.
  expect(quickAccessDApps.ids).toEqual(['game_a', 'swap_a', '_a']);
  expect(selectAllDApps(quickAccessDApps)).toHaveLength(3);
});

test('updating only the height keeps the width', () => {
  const { width } = initial.windowDimensions;
  const { windowDimensions } = appReducer(initial, updateWindowDimensions({ height: 1 }));
  expect(windowDimensions).toEqual({ width, height: 1 });
});
