/*
 * Declares an RTK Query API with a base URL, reducer path and cache of its own, apart from
 * `walletManagerApi`. Its answers are typed `unknown` and aren't checked, so a caller has to check
 * them before use.
 */
import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { DEVICE_MANAGER_PUBLIC_URL } from 'app/core/config/buildConfig';
import { addToStore } from 'app/core/store/serverCaches';
import { device } from 'app/platform/device';

/**
 * Keeps an id within one segment of the path: `a/b` becomes `a%2Fb` and can't lead to another
 * endpoint.
 */
const at = (id: string) => encodeURIComponent(id);

/**
 * The public endpoints of the device-manager server. No screen uses them: this device registers at the wallet-manager
 * server, through `devicesApi`.
 */
export const deviceManagerApi = createApi({
  reducerPath: 'deviceManagerApi',
  baseQuery: fetchBaseQuery({
    baseUrl: DEVICE_MANAGER_PUBLIC_URL,
    headers: { 'Content-Type': 'application/json' },
  }),
  endpoints: build => ({
    registerDevice: build.mutation<unknown, object>({
      query: body => ({ url: '/registration', method: 'POST', body }),
    }),
    reset: build.mutation<unknown, string>({
      // `fetchBaseQuery` puts one slash between the base URL and the path, whether or not the path
      // starts with one.
      query: deviceId => ({ url: `${at(deviceId)}/reset`, method: 'PUT' }),
    }),
    updateAddressStatus: build.mutation<
      unknown,
      { id: string; addresses: string[]; status: unknown }
    >({
      // The id goes into the path, and the body keeps just `addresses` and `status`.
      query: ({ id, ...body }) => ({ url: `${at(id)}/notification`, method: 'PUT', body }),
    }),
    getDevicePreferences: build.query<unknown, string>({ query: deviceId => `/${at(deviceId)}` }),
    updatePushToken: build.mutation<unknown, object>({
      query: body => ({ url: `${at(device.getUniqueId())}/push-token`, method: 'PUT', body }),
    }),
  }),
});
// The hooks work only once the API's reducer and middleware are in the store.
addToStore(deviceManagerApi);

export const {
  useGetDevicePreferencesQuery,
  useRegisterDeviceMutation,
  useUpdateAddressStatusMutation,
} = deviceManagerApi;
