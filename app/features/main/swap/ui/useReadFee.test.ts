/*
 * Drives `useReadFee` through one session against a test store and checks which fee a press would
 * agree to. Fees enter by `show`, time passes only by `wait`, and the order matters: each step
 * builds on the fee that the previous ones left as read.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Sig } from 'app/chains/Sig';
import { openTestStore } from 'app/shell/store/openTestStore';
import { craftCurrency } from 'kits/swap';
import { CurrencyAmount } from 'kits/swap/amounts/CurrencyAmount';
import { dexActions, Field, type NetworkFee } from '../state/dexSlice';
import { useReadFee } from './useReadFee';

jest.mock('../state/networkFee', () => ({
  ...jest.requireActual('../state/networkFee'),
  // Hands the hook the stored fee as it is, while `isCoveredBy` stays real, so the test decides
  // each fee by a dispatch.
  selectNetworkFee: ({ dex }: { dex: { networkFee?: NetworkFee } }) => dex.networkFee,
}));

afterEach(() => void jest.useRealTimers());

const currency = craftCurrency(2020, NativeTokenAddress, 18, 'KEL');
const craftFee = (wei: bigint, way = 'one'): NetworkFee => ({
  way,
  gas: 1n,
  cost: { amount: new CurrencyAmount(currency, wei), currency },
});

test('a fee that has stopped a swap counts once there was time to read it', async () => {
  const { store, wrapper } = await openTestStore();
  jest.useFakeTimers();
  const { result } = await renderHook(useReadFee, { wrapper });
  const show = (fee: NetworkFee) => act(() => void store.dispatch(dexActions.setNetworkFee(fee)));
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await wait(1200);
  const usual = craftFee(100n);
  await show(usual);
  expect(result.current).toEqual(usual);

  await act(() => void store.dispatch(dexActions.rejectNetworkFee(usual)));
  expect(result.current).toBeUndefined();
  const risen = craftFee(100_000n);
  await show(risen);
  expect(result.current).toBeUndefined();
  await wait(1200);
  expect(result.current).toEqual(risen);

  // 150,000 is still covered by the 100,000 that was read, so the hook keeps returning the latter,
  // though `way` differs; 900,000 is not.
  await show(craftFee(150_000n, 'another provider'));
  expect(result.current).toEqual(risen);
  const ofOther = craftFee(900_000n, 'a dear provider');
  await show(ofOther);
  expect(result.current).toBeUndefined();
  const tokenId = Sig.craft(2020, NativeTokenAddress);
  // A new token changes the `choice` text, so the dear fee counts at once, without a `wait`.
  await act(() => void store.dispatch(dexActions.selectToken({ field: Field.TokenIn, tokenId })));
  expect(result.current).toEqual(ofOther);
});
