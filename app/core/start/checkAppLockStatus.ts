import { store } from '../store/access';

/**
 * With the app lock off, the PIN lies ready and unlocks the wallet unasked. A PIN that is missing or
 * wrong leaves it locked.
 */
export async function checkAppLockStatus(): Promise<void> {
  if (store.getState().auth.appLockEnabled) return;
  try {
    const { noAuthenStore } = await import('app/wallets/secrets/pinStores');
    const { unlock } = await import('../lock/unlock');
    const password = await noAuthenStore.get();
    if (password !== undefined) await store.dispatch(unlock({ password }));
  } catch (error) {
    Log.error('checkAppLockStatus', error);
  }
}
