import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { optional } from 'app/core/api/fields';
import { MPC_API_URL } from 'app/core/config/buildConfig';
import { addToStore } from 'app/core/store/serverCaches';
import { ONE_SECOND } from 'app/design-system/time/durations';
import type { RootState } from 'app/shell/store/store';
import { getZivederToken } from 'app/wallets/ziveder/mpcWallets';
import { z } from 'zod';

const $verdict = z.object({ status: optional(z.string()) });

export const mpcApi = createApi({
  reducerPath: 'mpcApi',
  baseQuery: fetchBaseQuery({
    baseUrl: MPC_API_URL,
    // The form for a custom network waits for the response.
    timeout: 30 * ONE_SECOND,
    prepareHeaders: (headers, { getState }) => {
      const { currentAccount } = (getState() as RootState).auth;
      const token = currentAccount ? getZivederToken(currentAccount.walletId) : undefined;
      if (token) headers.set('Authorization', `Bearer ${token}`);
    },
  }),
  endpoints: build => ({
    /** Checks the RPC URL of a custom network. The URL is allowed only if the status is "OK". */
    validateRPCUrl: build.query<z.output<typeof $verdict>, string>({
      query: rpcUrl => ({
        url: '/v1/public/rpc/validate',
        method: 'POST',
        body: { params: { rpcUrl } },
      }),
      transformResponse: body => $verdict.parse(body),
    }),
  }),
});
addToStore(mpcApi);

export const { useLazyValidateRPCUrlQuery } = mpcApi;
