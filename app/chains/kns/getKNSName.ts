import { store } from 'app/core/store/access';
import { knsApi } from './knsApi';

/** The name of an address for code outside screens; nothing when it can't be read. */
export async function getKNSName(address: string): Promise<string | null> {
  try {
    const { initiate } = knsApi.endpoints.getName;
    return await store.dispatch(initiate(address, { subscribe: false })).unwrap();
  } catch (error) {
    Log.error('getKNSName', error);
    return null;
  }
}
