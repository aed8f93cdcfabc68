import { setAppLockEnabled } from 'app/wallets/state/authSlice';
import { store } from '../store/access';

/**
 * With the app lock off, the PIN lies ready and unlocks the wallet unasked. When it is missing or
 * wrong, as after a crash during a change of lock, the lock comes on: nothing else asks for the PIN.
 */
export async function checkAppLockStatus(): Promise<void> {
  if (store.getState().auth.appLockEnabled) return;
  try {
    const { noAuthenStore } = await import('app/wallets/secrets/pinStores');
    const { unlock } = await import('../lock/unlock');
    const password = (await noAuthenStore.get()) ?? '';
    if (password) await store.dispatch(unlock({ password }));
    if (store.getState().app.isUnlocked) return;
    if (await isRefused(password)) store.dispatch(setAppLockEnabled(true));
  } catch (error) {
    Log.error('checkAppLockStatus', error);
  }
}

/** Tells a wrong PIN from a credential store that fails, which may work at the next launch. */
async function isRefused(pin: string): Promise<boolean> {
  const { passwordModule } = await import('app/wallets/walletModule');
  const { WrongPinError } = await import('kits/wallet');
  return passwordModule.getPassword(pin).then(
    () => false,
    error => error instanceof WrongPinError,
  );
}
