/*
 * Runs `dispatchAfterInteraction` against a test store, once with a callback that succeeds and
 * once with one that throws.
 */
import { setShowBalance } from 'app/core/settings/settingsSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { dispatchAfterInteraction } from './thunks';

test('the callback runs after the change, and its error becomes a rejected action, not an exception', async () => {
  const { store } = await openTestStore();
  const failure = new Error('The follow-up failed');
  const seen: boolean[] = [];
  const done = await dispatchAfterInteraction(setShowBalance(false), () => {
    seen.push(store.getState().settings.showBalance);
  });
  // `[false]` shows that the callback ran once and already saw the new state.
  expect([seen, done.payload]).toEqual([[false], true]);

  const failed = await dispatchAfterInteraction(setShowBalance(true), () => {
    throw failure;
  });
  // The `await` above didn't throw; the error arrives as the payload.
  expect(failed).toMatchObject({ type: expect.stringMatching(/rejected$/), payload: failure });
});
