import { store } from 'app/core/store/access';
import { keyValueStore } from 'app/platform/keyValueStore';

/** Whether an older install left wallets that haven't been moved yet. Never rejects. */
export async function detectLegacyWallet(): Promise<{ hasLegacy: boolean }> {
  try {
    if (store.getState().wallet.migratedFromLegacy) return { hasLegacy: false };
    const keys = await keyValueStore.keys();
    return { hasLegacy: keys.some(key => key === 'vault' || key.startsWith('account_')) };
  } catch (error) {
    Log.error('Failed to detect legacy wallet', error);
    return { hasLegacy: false };
  }
}
