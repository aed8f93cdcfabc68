import { store } from 'app/core/store/access';
import { clearAccountHistory, clearBookmarks, clearTabs, showHome } from './browserSlice';

/** What other parts of the wallet ask of the in-app browser. */
export const BrowserServices = {
  backToHome: () => void store.dispatch(showHome()),
  clearAllTabs: () => void store.dispatch(clearTabs()),
  clearAccountBookmarks: (account: string) => void store.dispatch(clearBookmarks(account)),
  clearAccountHistory: (account: string) => void store.dispatch(clearAccountHistory(account)),
};
