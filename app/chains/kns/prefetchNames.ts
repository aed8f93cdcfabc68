import { store } from 'app/core/store/access';
import { knsApi } from './knsApi';

/** Asks for the names of many addresses at once, before a screen does for each. */
export async function prefetchNames(addresses: string[]): Promise<void> {
  if (addresses.length === 0) return;
  const { initiate } = knsApi.endpoints.multicallGetNames;
  await store.dispatch(initiate(addresses, { subscribe: false, forceRefetch: true }));
}
