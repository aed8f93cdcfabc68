import { setBackToDAppModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { previousApp } from 'app/platform/previousApp';
import { type ActionType, ConnectMethod } from 'kits/dapp';
import { selectPairing, setIsOpenedFromDeepLink } from './walletConnectSlice';

interface Answered {
  pairingTopic: string;
  /** What the user is told to be done. */
  actionType?: ActionType;
}

/** Leads back to the app whose link opened the wallet, once it has its answer. */
export async function returnToPreviousApp({ pairingTopic, actionType }: Answered): Promise<void> {
  try {
    const { isOpenedFromDeepLink, pairings } = store.getState().walletConnect;
    if (!isOpenedFromDeepLink) return;
    // A page of the wallet's own browser is still there.
    if (selectPairing(pairings, pairingTopic)?.method === ConnectMethod.INJECTED) return;
    if (actionType) store.dispatch(setBackToDAppModal({ isVisible: true, actionType }));
    store.dispatch(setIsOpenedFromDeepLink(false));
    await previousApp.show();
  } catch (error) {
    Log.error('returnToPreviousApp', error);
  }
}
