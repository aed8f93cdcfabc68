import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { device } from 'app/platform/device';

export interface DeviceRegistration {
  id: string;
  platform: string;
  application: 'kestrel-wallet';
  vendor: string;
  model: string;
  friendly_name: string;
  address?: string;
  push_token: string;
  push_provider: 'fcm';
  version: string;
  /** Whether this install has registered before. */
  ignore_existing: boolean;
}

interface PushToken {
  token: string;
  addresses: string[];
  push_provider: 'fcm';
}

interface AddressStatus {
  /** The device's ID. */
  id: string;
  addresses: string[];
  status: string;
}

/** Registers this device at the server, so that it gets push messages. The responses aren't used. */
export const devicesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    registerDevice: build.mutation<unknown, DeviceRegistration>({
      query: body => ({
        url: '/wallet-manager/v2/private/devices/registration',
        method: 'POST',
        body,
      }),
    }),
    updatePushToken: build.mutation<unknown, PushToken>({
      query: body => ({
        url: path`/wallet-manager/v2/private/devices/${device.getUniqueId()}/push-token`,
        method: 'PUT',
        body,
      }),
    }),
    registerDeviceAddresses: build.mutation<unknown, { deviceId: string; addresses: string[] }>({
      query: ({ deviceId, addresses }) => ({
        url: path`/wallet-manager/v2/private/devices/${deviceId}/addresses`,
        method: 'PUT',
        body: { addresses },
      }),
      // The server turns messages on for new addresses, which changes the preferences.
      invalidatesTags: ['NotificationPreferences'],
    }),
    /** Makes the server forget the device. */
    resetDevice: build.mutation<unknown, string>({
      query: deviceId => ({
        url: path`/wallet-manager/v2/private/devices/${deviceId}/reset`,
        method: 'PUT',
      }),
    }),
    updateAddressStatus: build.mutation<unknown, AddressStatus>({
      query: ({ id, addresses, status }) => ({
        url: path`/device-manager/v1/public/devices/wallet/${id}/notification`,
        method: 'PUT',
        body: { addresses, status },
      }),
    }),
  }),
});

export const { useUpdateAddressStatusMutation } = devicesApi;
