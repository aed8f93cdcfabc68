import { setBackToDAppModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { previousApp } from 'app/platform/previousApp';
import { type ActionType, ConnectMethod } from 'kits/dapp';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

interface Answered {
  /** How the dApp found the wallet. */
  connectMethod: ConnectMethod;
  /** What the user is told to be done. */
  actionType?: ActionType;
}

/** Leads back to the app whose link opened the wallet, once it has its answer. */
export async function returnToPreviousApp({ connectMethod, actionType }: Answered): Promise<void> {
  try {
    if (!store.getState().walletConnect.isOpenedFromDeepLink) return;
    // A page of the wallet's own browser is still there, and so is the device whose code was scanned.
    if (connectMethod !== ConnectMethod.DEEP_LINK) return;
    // The next request's sheet would cover it at once.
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
