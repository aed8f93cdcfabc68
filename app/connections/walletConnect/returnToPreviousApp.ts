import { setBackToDAppModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { previousApp } from 'app/platform/previousApp';
import { type ActionType, ConnectMethod } from 'kits/dapp';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

interface Answered {
  /** How the dApp reached the wallet. */
  connectMethod: ConnectMethod;
  /** The request that a message reports as done. Without it, there is no message. */
  actionType?: ActionType;
}

/** Returns to the app whose link opened the wallet, once that app has its answer. */
export async function returnToPreviousApp({ connectMethod, actionType }: Answered): Promise<void> {
  try {
    if (!store.getState().walletConnect.isOpenedFromDeepLink) return;
    // A page in the wallet's own browser is still open, and a scanned code is on another device.
    if (connectMethod !== ConnectMethod.DEEP_LINK) return;
    // If another request waits, its sheet would cover the message at once.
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
