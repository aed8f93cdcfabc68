/*
 * Follows `isSignOutDue` through a reset, a restart and the removal.
 */
import { render, waitFor } from '@testing-library/react-native';
import { walletReset } from 'app/core/store/walletEvents';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SiteSignOut } from './SiteSignOut';

test("after a reset, the sites' data is removed once, even if the app was closed before that", async () => {
  const { store, device, save } = await openTestStore();
  expect(store.getState().browser.isSignOutDue).toBe(false);
  store.dispatch(walletReset());
  await save();

  // A second store on the same device plays the restart: it knows about the reset only from what
  // `save` wrote.
  const next = await openTestStore(device);
  expect(next.store.getState().browser.isSignOutDue).toBe(true);
  await render(<SiteSignOut />, { wrapper: next.wrapper });
  await waitFor(() => expect(next.store.getState().browser.isSignOutDue).toBe(false));
  // The cleared flag must reach the device as well, or the next start would remove the sites' data
  // again.
  await next.save();
  expect(device.readEntry('persist:browser')).toMatchObject({ isSignOutDue: false });
});
