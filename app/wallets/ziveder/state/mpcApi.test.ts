/*
 * Runs `mpcApi` against a mocked `fetch` to check which requests carry a token and what happens
 * when no response comes. Both tests open their own store and dispatch the `validateRPCUrl`
 * endpoint without a component. The first needs a wallet in the unlocked wallet module, the second
 * a fake clock.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import { createMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { mpcApi } from './mpcApi';

const account = { index: 0, address: '0xa', type: 'mpc', hdPath: '', nickname: '' } as const;

afterEach(() => void jest.useRealTimers());

test('only the account of a Ziveder wallet sends its access token', async () => {
  const requests: Request[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async request => {
    requests.push(request as Request);
    return Response.json({ status: 'OK' });
  });
  await walletModule.unlock('123456');
  const auth = { userId: '', accessToken: 'token', refreshToken: '', email: '' };
  await walletModule.addWallet(createMpcWallet(auth));
  const { store } = await openTestStore();
  // The order matches the expected headers: 'seed' yields no token, 'temp_id' that of the wallet
  // added above. Both rounds ask for the same URL, so without `forceRefetch` the cache would
  // answer the second.
  for (const walletId of ['seed', 'temp_id']) {
    store.dispatch(setCurrentAccount({ ...account, walletId }));
    const check = mpcApi.endpoints.validateRPCUrl.initiate('https://node.example', {
      forceRefetch: true,
      subscribe: false,
    });
    expect((await store.dispatch(check)).data).toEqual({ status: 'OK' });
  }
  expect(requests.map(({ headers }) => headers.get('Authorization'))).toEqual([
    null,
    'Bearer token',
  ]);
  expect(await requests[0]?.json()).toEqual({ params: { rpcUrl: 'https://node.example' } });
});

test('a request without a response times out', async () => {
  const { store } = await openTestStore();
  jest.useFakeTimers();
  const ask = jest.spyOn(globalThis, 'fetch').mockImplementation(
    question =>
      new Promise((_answer, fail) => {
        const { signal } = question as Request;
        signal.addEventListener('abort', () => fail(signal.reason));
      }),
  );
  const check = mpcApi.endpoints.validateRPCUrl.initiate('https://silent.example');
  // Not awaited yet: the mocked `fetch` settles only when its signal aborts, which takes the 30
  // seconds that the clock is advanced by next.
  const asking = store.dispatch(check);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(ask).toHaveBeenCalled();
  expect((await asking).error).toMatchObject({ status: 'TIMEOUT_ERROR' });
});
