import { setBackToDAppModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { previousApp } from 'app/platform/previousApp';
import { type ActionType, ConnectMethod } from 'kits/dapp';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

interface Answered {
  /** How the dApp reached the wallet. */
  connectMethod: ConnectMethod;
  /**
   * The kind of request that was answered. If set, a sheet says that it is done and that the user can return to the
   * dApp.
   */
  actionType?: ActionType;
}

/** Returns to the app whose link opened the wallet, once that app has its answer. */
export async function returnToPreviousApp({ connectMethod, actionType }: Answered): Promise<void> {
  try {
    if (!store.getState().walletConnect.isOpenedFromDeepLink) return;
    // There is no app to return to: the dApp is a page in the wallet's own browser, or on the device whose QR code was
    // scanned.
    if (connectMethod !== ConnectMethod.DEEP_LINK) return;
    // If another request waits, its sheet would cover this one at once.
    const isOver = store.getState().actionQueue.currentAction === null;
    if (actionType && isOver) {
      store.dispatch(setBackToDAppModal({ isVisible: true, actionType }));
    }
    store.dispatch(setIsOpenedFromDeepLink(false));
    await previousApp.show();
  } catch (error) {
    Log.error('returnToPreviousApp', error);
  }
}
