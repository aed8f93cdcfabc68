import type { AppDispatch } from 'app/core/store/store';
import { walletModule } from '../walletModule';
import { walletsWiped } from './walletEvents';

/** Removes every wallet and the PIN from the device, and then from the list. */
export const wipeWallets = () => async (dispatch: AppDispatch) => {
  await walletModule.clear();
  dispatch(walletsWiped());
};
