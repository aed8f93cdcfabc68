import { store } from 'app/core/store/access';
import { showHome } from './browserSlice';

/** What other parts of the wallet ask of the in-app browser. */
export const BrowserServices = {
  backToHome: () => void store.dispatch(showHome()),
};
