import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { device } from 'app/platform/device';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { toServedAddresses } from '../rules/toServedAddresses';
import { devicesApi } from './devicesApi';

/** Tells the server the accounts that there are now. Never rejects: the next unlock tells them again. */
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
