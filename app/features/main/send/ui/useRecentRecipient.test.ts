/*
 * Fills the device memory with stored recipients, opens a store on it and checks what
 * `useRecentRecipient` makes of them.
 */
import { renderHook } from '@testing-library/react-native';
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE, BOB } from '../../../../../sandbox/chains/worldMap.ts';
import { useRecentRecipient } from './useRecentRecipient';

test('a stored recipient without an address is left out', async () => {
  const entities = {
    [ALICE]: { address: ALICE, recordAt: 1 },
    lost: { recordAt: 2 },
    [BOB]: { address: BOB, recordAt: 3 },
  };
  // The IDs come from the entities, so `lost` is listed like the others and is dropped for its
  // missing address alone.
  const recentRecipient = { ids: Object.keys(entities), entities };
  const { wrapper } = await openTestStore(
    new DeviceMemory({ 'persist:transfer': { recentRecipient, _persist: { version: -1 } } }),
  );
  const { result } = await renderHook(useRecentRecipient, { wrapper });
  expect(result.current.map(({ address }) => address)).toEqual([ALICE, BOB]);
});
