import { store } from 'app/core/store/access';
import { ActionQueue } from 'kits/dapp';
import { addAction, approveCurrent, rejectCurrent, removeAction, reset } from './actionQueueSlice';
import type { SiteMetadata } from './siteScanApi';

/**
 * The requests of sites and dApps that need the user's decision. Sheets show the first one, and approve or reject it
 * here.
 */
export const actionQueue = new ActionQueue<SiteMetadata>({
  getActions: () => store.getState().actionQueue.actions,
  addAction: action => void store.dispatch(addAction(action)),
  approveCurrent: keepInQueue => void store.dispatch(approveCurrent({ keepInQueue })),
  rejectCurrent: () => void store.dispatch(rejectCurrent()),
  removeAction: id => void store.dispatch(removeAction(id)),
  reset: () => void store.dispatch(reset()),
});
