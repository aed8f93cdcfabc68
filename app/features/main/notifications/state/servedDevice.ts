/*
 * Chooses the addresses that the device is registered for, and tells the server when they change
 * or the device is reset. `initNotifications` uses the same `toServedAddresses`, so both send the
 * same selection. An update sends the complete current list, not the difference. A reset also
 * clears `registered`, so the next registration joins the news topic again.
 */
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { device } from 'app/platform/device';
import { push } from 'app/platform/push';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { canSign, type WalletType } from 'kits/wallet/WalletType';
import { devicesApi } from './devicesApi';
import { removeSubscribedTopic, setRegistered } from './notificationsSlice';

/** The addresses for which the device gets messages: without watch-only ones, and without duplicates. */
export function toServedAddresses(accounts: { address: string; type: WalletType }[]): string[] {
  const served = accounts.filter(({ type }) => canSign(type));
  // A `Set` keeps the first of equal addresses and their order: a, b, a becomes a, b.
  return [...new Set(served.map(({ address }) => address))];
}

/** Sends the current addresses to the server. Never rejects, because the next unlock sends them again. */
export const updateNotificationForAddresses = typedCreateAsyncThunk(
  'notification/enableAddress',
  async (_: undefined, { dispatch, getState }) => {
    try {
      const addresses = toServedAddresses(selectAllAccounts(getState()));
      const change = { deviceId: device.getUniqueId(), addresses };
      const { registerDeviceAddresses } = devicesApi.endpoints;
      await dispatch(registerDeviceAddresses.initiate(change, { track: false }));
    } catch (error) {
      Log.error('enableNotificationForAddress error', error);
    }
  },
);

/** Undoes the device's registration. */
export const resetDevice = typedCreateAsyncThunk(
  'notification/reset',
  async (_: undefined, { dispatch, getState, rejectWithValue }) => {
    try {
      const forget = devicesApi.endpoints.resetDevice.initiate(device.getUniqueId(), {
        track: false,
      });
      // Not awaited, so a slow server doesn't hold up the steps below.
      void dispatch(forget);
      // The loop runs over the list as it was at the start. Each removal puts a new list into the
      // store, so no topic is skipped.
      for (const topic of getState().notifications.subscribedTopics) {
        await push.unsubscribeFromTopic(topic);
        dispatch(removeSubscribedTopic(topic));
      }
      dispatch(setRegistered(false));
    } catch (error) {
      Log.error('resetDevice error', error);
      return rejectWithValue(error);
    }
  },
);
