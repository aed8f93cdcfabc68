import { store } from 'app/core/store/access';
import { appState } from 'app/platform/appState';
import { setAppLockEnabled } from 'app/wallets/state/authSlice';

/**
 * If the app lock is off, the PIN is stored on the device and unlocks the wallet without a prompt. The lock is turned
 * on again in two cases, because no other screen would handle them:
 * - The stored PIN is missing or wrong, as after a crash while the lock was being changed.
 * - The wallets are gone, as after a crash during their deletion.
 */
export async function checkAppLockStatus(): Promise<void> {
  if (store.getState().auth.appLockEnabled) return;
  try {
    const { noAuthenStore } = await import('app/wallets/secrets/pinStores');
    const { isWrongPin, unlock } = await import('app/lock/unlock');
    const { walletModule } = await import('app/wallets/walletModule');
    const password = (await noAuthenStore.get()) ?? '';
    if (password) await store.dispatch(unlock({ password }));
    if (store.getState().app.isUnlocked) return;
    if ((await isWrongPin(password)) || !(await walletModule.hasWallets())) {
      store.dispatch(setAppLockEnabled(true));
      return;
    }
  } catch (error) {
    Log.error('checkAppLockStatus', error);
  }
  tryAgainInFront();
}

/**
 * Repeats the check when the app comes to the foreground. A push message may start the app while the phone is locked,
 * and the credentials can't be read then.
 */
function tryAgainInFront(): void {
  const stop = appState.subscribe(status => {
    if (status !== 'active') return;
    stop();
    void checkAppLockStatus();
  });
}
