import { walletsWiped } from 'app/core/store/walletEvents';
import type { AppDispatch } from 'app/shell/store/store';
import { walletModule } from '../walletModule';

/** Removes every wallet and the PIN from the device, and then from the list. */
export const wipeWallets = () => async (dispatch: AppDispatch) => {
  await walletModule.clear();
  dispatch(walletsWiped());
};
