/*
 * Plays a connection that returns while the app is in the background. The app's status and the
 * reachability are both faked, and the result is read from the store.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { appState } from 'app/platform/appState';
import type { AppStateStatus } from 'app/platform/appState/types';
import { reachability } from 'app/platform/reachability';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { useInternetReachable } from './useInternetReachable';

test('a connection that was switched on in the system settings is noticed when the app returns', async () => {
  // Does nothing until the mock below puts the subscribed listener here. From then on, the test
  // reports status changes through it.
  let tell = (_status: AppStateStatus) => {};
  const { store } = await openTestStore();
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    tell = listener;
    return () => undefined;
  });
  const look = jest.spyOn(reachability, 'getCurrent').mockResolvedValue(false);
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  await renderHook(useInternetReachable, { wrapper });
  // Waits for the first answer, so that the later `true` is known to be a change.
  await waitFor(() => expect(store.getState().app.isInternetReachable).toBe(false));

  await act(async () => tell('background'));
  // Must come before `active`, because the hook asks again as soon as the app has the focus.
  look.mockResolvedValue(true);
  await act(async () => tell('active'));
  await waitFor(() => expect(store.getState().app.isInternetReachable).toBe(true));
});
