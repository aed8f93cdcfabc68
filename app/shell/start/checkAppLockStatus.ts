import { store } from 'app/core/store/access';
import { appState } from 'app/platform/appState';
import { setAppLockEnabled } from 'app/wallets/state/authSlice';

/**
 * With the app lock off, the PIN lies ready and unlocks the wallet unasked. When it is missing or
 * wrong, as after a crash during a change of lock, the lock comes on: nothing else asks for the PIN, or
 * says that the wallets are gone, as after a crash during their deletion.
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

/** A push message may start the app while the phone is locked, and its credentials with it. */
function tryAgainInFront(): void {
  const stop = appState.subscribe(status => {
    if (status !== 'active') return;
    stop();
    void checkAppLockStatus();
  });
}
