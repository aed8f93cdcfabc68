/*
 * Checks how fees get into the store and how they are kept up to date there. The tables cover the
 * merge of new fees into stored ones and the conversion of a server answer into speeds. The
 * polling tests run the store and its saga with fake timers and a faked `fetch`, so that fetches
 * can be counted second by second.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { FeeData } from './feeData';
import {
  resetGasEstimation,
  setFeeData,
  startEstimateGas,
  stopEstimateGas,
} from './gasEstimationSlice';
import { getFeeDataBySpeedFromFeeResponse, getInstantFeeData } from './getInstantFeeData';

const legacy = (gasPrice: string) => ({ gasPrice });
const capped = (maxFeePerGas: string) => ({ maxFeePerGas, maxPriorityFeePerGas: '1' });

test.each<[string, FeeData[], FeeData]>([
  [
    'a speed that is missing in newer fees keeps its old fee',
    [{ slow: legacy('1'), normal: legacy('2') }, { normal: legacy('3') }],
    { slow: legacy('1'), normal: legacy('3') },
  ],
  [
    'fees of the other fee type replace all earlier fees',
    [{ slow: legacy('1'), normal: legacy('2') }, { normal: capped('30') }],
    { normal: capped('30') },
  ],
  [
    'if no fees could be fetched, the earlier fees stay',
    [{ slow: legacy('1') }, {}],
    { slow: legacy('1') },
  ],
])('%s', async (_rule, answers, merged) => {
  const { store } = await openTestStore();
  for (const feeData of answers) store.dispatch(setFeeData({ chainId: 1, feeData }));
  expect(store.getState().gasEstimation.feeData[1]).toEqual(merged);
});

// In the second case, the low speed lacks a tip, and the medium tip of 10 exceeds its cap of 9.
// Just the high speed remains, and it carries the suggestion's base fee.
test.each([
  [{ type: 'legacy', medium: { gas_price: '5' } }, { normal: legacy('5') }],
  [
    {
      type: 'other',
      base_fee_per_gas: '20',
      low: { max_fee_per_gas: '30' },
      medium: { max_fee_per_gas: '9', max_priority_fee_per_gas: '10' },
      high: { max_fee_per_gas: '50', max_priority_fee_per_gas: '1' },
    },
    { fast: { ...capped('50'), baseFeePerGas: '20' } },
  ],
])('incomplete speeds of a suggestion are left out', (suggestion, feeData) => {
  const none = { low: undefined, medium: undefined, high: undefined, base_fee_per_gas: undefined };
  expect(getFeeDataBySpeedFromFeeResponse({ ...none, ...suggestion } as never)).toEqual(feeData);
});

describe('polling', () => {
  const asked: string[] = [];
  let answer: () => Promise<Response>;

  beforeEach(() => {
    jest.useFakeTimers();
    asked.length = 0;
    answer = async () => Response.json({ type: 'legacy', medium: { gas_price: '5' } });
    jest.spyOn(globalThis, 'fetch').mockImplementation(async input => {
      // Requests to a chain's node don't match this pattern and fail, so the fees here come from
      // the faked server or the defaults.
      const [, chainName] = /([^/]+)\/gas-suggestion/.exec((input as Request).url) ?? [];
      if (!chainName) throw new Error('The server does not respond');
      asked.push(chainName);
      return answer();
    });
  });
  afterEach(() => jest.useRealTimers());

  /** Lets time pass, and returns the chains whose fees were fetched meanwhile. */
  const pass = async (seconds: number) => {
    const before = asked.length;
    // The async variant also lets promises settle between the timers. Otherwise the saga wouldn't
    // get from one tick to the next.
    await jest.advanceTimersByTimeAsync(seconds * 1000);
    return asked.slice(before);
  };

  test('fetches the fees of the chain that was started last, until it is stopped as often as it was started', async () => {
    const { store } = await openTestStore();
    const { dispatch } = store;
    dispatch(startEstimateGas(1));
    expect(await pass(1)).toEqual(['ethereum']);
    // One tick has passed, so 15,000 - 1000 milliseconds are left.
    expect(store.getState().gasEstimation.timeToNewFetch).toBe(14_000);
    dispatch(startEstimateGas(1));
    dispatch(stopEstimateGas(1));
    // The second start of the same chain neither fetches nor restarts the countdown, so the next
    // fetch comes 15 seconds after the first.
    expect(await pass(14)).toEqual(['ethereum']);

    dispatch(startEstimateGas(2020));
    // One fetch comes at the start, the other after 15 seconds.
    expect(await pass(16)).toEqual(['kestrel', 'kestrel']);
    dispatch(stopEstimateGas(2020));
    // One start of chain 1 is still open, so its polling resumes with a fetch.
    expect(await pass(1)).toEqual(['ethereum']);
    // A reset carries no chain ID, so it takes back no start.
    dispatch(resetGasEstimation());
    expect(await pass(1)).toEqual(['ethereum']);
    dispatch(stopEstimateGas(1));
    expect(await pass(60)).toEqual([]);
  });

  test('fetches fees again soon, even if the clock is set back by a year', async () => {
    const { store } = await openTestStore();
    store.dispatch(startEstimateGas(1));
    await pass(1);
    // A plain difference of clock times would now be negative, and the countdown would last a year
    // longer.
    jest.setSystemTime(Date.now() - 365 * 24 * 60 * 60_000);
    expect(await pass(5)).toEqual(['ethereum']);
    store.dispatch(stopEstimateGas(1));
  });

  test.each([
    ['has a default fee', 2020, { normal: legacy('2000000000') }],
    ['has no default fee', 1, {}],
  ])(
    'waits at most five seconds for a slow server, for a chain that %s, but stores its late fees',
    async (_what, chainId, feeData) => {
      const { store } = await openTestStore();
      const late = Response.json({ type: 'legacy', medium: { gas_price: '5' } });
      answer = () => new Promise(resolve => setTimeout(resolve, 6000, late));
      // Not awaited, since the thunk can't finish before the fake time moves on.
      void store.dispatch(getInstantFeeData({ chainId }));
      await pass(4.9);
      expect(store.getState().gasEstimation.feeData[chainId]).toBeUndefined();
      await pass(0.2);
      expect(store.getState().gasEstimation.feeData[chainId]).toEqual(feeData);
      await pass(1);
      expect(store.getState().gasEstimation.feeData[chainId]).toEqual({ normal: legacy('5') });
    },
  );
});
