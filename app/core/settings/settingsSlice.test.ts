/*
 * Checks the settings reducer alone, without a store: unchanged values, the link between
 * experimental features and tabs, and what survives a wallet reset.
 */
import { walletReset } from 'app/core/store/walletEvents';
import { Currencies } from './currencies';
import {
  setBottomTabToggle,
  setCurrency,
  setExperimentalEnabled,
  setHideTinyAmount,
  setShowBalance,
  settingsReducer,
} from './settingsSlice';

type Action = Parameters<typeof settingsReducer>[1];
/**
 * Folds the actions over the initial state, which the reducer supplies when its state is
 * `undefined`.
 */
const after = (...actions: Action[]) =>
  actions.reduce(settingsReducer, settingsReducer(undefined, { type: '' }));

test('setting a value that is already set returns the same state object', () => {
  const state = after(setHideTinyAmount(true));
  // `toBe` compares identity: a new but equal object would make subscribers of the whole slice
  // render again.
  expect(settingsReducer(state, setHideTinyAmount(true))).toBe(state);
});

test('switching off experimental features hides the tabs that the user had brought back', () => {
  const on = after(setBottomTabToggle({ Browser: true }), setBottomTabToggle({ Discovery: true }));
  expect(on.bottomTabToggle).toEqual({ Browser: true, Discovery: true, RovudAvevov: false });
  expect(settingsReducer(on, setExperimentalEnabled(true)).bottomTabToggle).toBe(
    on.bottomTabToggle,
  );
  expect(settingsReducer(on, setExperimentalEnabled(false)).bottomTabToggle).toEqual({
    Browser: false,
    Discovery: false,
    RovudAvevov: false,
  });
});

test('a wallet reset restores the dollar and keeps the masked balances', () => {
  // Both values differ from the initial ones, so the test can tell a kept setting from a restored
  // one.
  const state = after(setCurrency(Currencies.vnd), setShowBalance(false), walletReset());
  expect(state).toMatchObject({ currency: { code: 'usd' }, showBalance: false });
});
