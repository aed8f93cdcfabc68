/*
 * Drives a withdrawal from the order to the end of the checkout, with a sandbox server answering
 * the requests and a fake in place of the exchange's library. The tests share one sandbox, so
 * those that look at requests take a mark first and read only what came after it. The fake is new
 * in each test, so its listeners and calls start at none.
 */
import type { BinanceCheckout, CheckoutEvent } from 'app/platform/binanceCheckout/types';
import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { BinancePay } from './BinancePay';

const sandbox = provideSandbox();

/** A fake of the exchange's checkout. `end` fires the given event. */
function createCheckout() {
  const listeners = new Map<CheckoutEvent, Set<(payload: unknown) => void>>();
  const checkout: BinanceCheckout = {
    createBinanceTransaction: jest.fn(async () => undefined),
    addListener(event, listener) {
      const heard = listeners.get(event) ?? new Set();
      listeners.set(event, heard.add(listener));
      // `countListeners` drops only if the code under test calls this function.
      return () => heard.delete(listener);
    },
  };
  return {
    ...checkout,
    end(event: CheckoutEvent, payload?: unknown) {
      // Loops over a copy, because a listener that runs removes itself from this set.
      for (const listener of [...(listeners.get(event) ?? [])]) listener(payload);
    },
    countListeners: () => [...listeners.values()].reduce((sum, { size }) => sum + size, 0),
  };
}

function openExchange() {
  const checkout = createCheckout();
  const pay = new BinancePay({
    binancePayEndpoint: 'http://localhost:8082/binance/bapi/pay',
    signEndpoint: 'http://localhost:8082/manager/wallet-manager/v2/public',
    redirectUrl: 'wallet://',
    checkout,
    additionalTime: 800,
  });
  return { checkout, pay };
}

const KESTREL_COIN = { token: 'KELX', tokenAddress: '', network: 'KEL', receipient: ALICE };

test('signs exactly the body of each request, and then the checkout', async () => {
  const { checkout, pay } = openExchange();
  const mark = await sandbox.mark();
  await pay.openBinance(KESTREL_COIN);
  const requests = await sandbox.requestsSince(mark);
  // The greedy pattern cuts up to the last `/binance/` or `/withdraw/`, which leaves just the end
  // of each path.
  expect(requests.map(({ url }) => url.replace(/.*\/(binance|withdraw)\//, ''))).toEqual([
    'sign-gen',
    'networks',
    'sign-gen',
    'pre-create',
    'sign',
  ]);
  // Each signing request comes before the request it signs. The last one signs the text for the
  // checkout, which is no request to the server.
  const [lookUpSigned, lookUp, orderSigned, order, end] = requests.map(({ body }) => body);
  const sign = (payload: string | undefined) => JSON.stringify({ payload, additionalTime: 800 });
  // Bodies are compared as text, not as parsed objects: the signature covers the exact string, so
  // even another order of keys would break it.
  expect(lookUp).toBe('{"source":"kestrel"}');
  expect(lookUpSigned).toBe(sign(lookUp));
  expect(order).toBe(`{"source":"kestrel","network":"KEL","currency":"KELX","address":"${ALICE}"}`);
  expect(orderSigned).toBe(sign(order));

  // The default keeps the destructuring from throwing if there was no call; the check of the nonce
  // then fails instead.
  const [call = []] = jest.mocked(checkout.createBinanceTransaction).mock.calls;
  const [nonce, transactionId, timestamp, signature, redirectUrl] = call;
  expect(nonce).toMatch(/^[a-zA-Z0-9]{20}$/);
  expect(redirectUrl).toBe('wallet://');
  const text = `nonce=${nonce}&timestamp=${timestamp}&transactionId=${transactionId}`;
  expect(end).toBe(sign(text));
  // Encoding keeps characters such as `+` or `&` in a signature from changing the query.
  const page = await fetch(
    `http://localhost:8082/binance/checkout?${text}&signature=${encodeURIComponent(signature ?? '')}`,
  );
  expect(page.status).toBe(200);
});

// The iPhone rows differ by one digit: "error 1" is a cancellation, while "error 12" must not
// match just because it starts with 1.
test.each([
  ['succeeds', 'paymentSuccess', undefined, 'success'],
  ['is cancelled', 'paymentCancel', undefined, 'cancelled'],
  ['fails', 'paymentFailed', { reason: 'No funds' }, 'failed'],
  [
    'is cancelled on an iPhone',
    'paymentFailed',
    '{"error":"BinancePaySDK.PayError error 1"}',
    'cancelled',
  ],
  ['fails on an iPhone', 'paymentFailed', '{"error":"BinancePaySDK.PayError error 12"}', 'failed'],
] as const)('reports the status of a checkout that %s', async (_how, event, payload, status) => {
  const { checkout, pay } = openExchange();
  const { end } = await pay.openBinance(KESTREL_COIN);
  // The first event removes the listeners for all events before it settles `end`, so the second
  // one reaches nobody.
  checkout.end(event, payload);
  // The checkout may fire a second event.
  checkout.end('paymentSuccess');
  expect(await end).toBe(status);
  expect(checkout.countListeners()).toBe(0);
});

test('rejects if the exchange’s library is missing', async () => {
  const { checkout, pay } = openExchange();
  checkout.addListener = () => {
    throw new Error('not linked');
  };
  await expect(pay.openBinance(KESTREL_COIN)).rejects.toThrow('not linked');
});

test('a new checkout stops listening to the previous one', async () => {
  const { checkout, pay } = openExchange();
  await pay.openBinance(KESTREL_COIN);
  await pay.openBinance(KESTREL_COIN);
  // One listener for each of the three events. Six would mean that the first checkout still
  // listens.
  expect(checkout.countListeners()).toBe(3);
});

test.each([
  [
    'on another network',
    { network: 'ETH', tokenAddress: '0x2020000000000000000000000000000000000001' },
  ],
  [
    'that cannot be withdrawn now',
    { token: 'WETH', tokenAddress: '0x000100000000000000000000000000000000BEEF', network: 'ETH' },
  ],
])('nothing is ordered for a token %s', async (_where, change) => {
  const { checkout, pay } = openExchange();
  const mark = await sandbox.mark();
  await expect(pay.openBinance({ ...KESTREL_COIN, ...change })).rejects.toThrow('not supported');
  // The lookup of the coins and its signature. An order would add two more requests.
  expect(await sandbox.requestsSince(mark)).toHaveLength(2);
  expect(checkout.createBinanceTransaction).not.toHaveBeenCalled();
});
