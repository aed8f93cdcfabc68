import { store } from 'app/core/store/access';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import type { RootState } from 'app/shell/store/store';
import { setIgnoreCollection, setIgnoreToken } from './portfolioSlice';

// The tokens and collections that the user has hidden for the current account.

const readMarks = (state: RootState, kind: 'ignoreTokens' | 'ignoreCollections') =>
  state.portfolio[kind][state.auth.currentAccount?.address ?? ''] ?? {};

export const isFungibleIgnore = (sigId: string): boolean =>
  readMarks(store.getState(), 'ignoreTokens')[sigId] === true;

export const isCollectionIgnore = (sigId: string): boolean =>
  readMarks(store.getState(), 'ignoreCollections')[sigId] === true;

/**
 * Hides a token or shows it again. Resolves with `true` if the token is shown now, `false` if it is hidden, and
 * `undefined` if there is no account.
 */
export const togglePortfolioFungible = typedCreateAsyncThunk(
  'portfolio/togglePortfolioFungible',
  async (sigId: string, { dispatch, getState }) => {
    const account = getState().auth.currentAccount?.address;
    if (!account) return undefined;
    const isShown = readMarks(getState(), 'ignoreTokens')[sigId] === true;
    dispatch(setIgnoreToken({ account, sigId, nextState: !isShown }));
    return isShown;
  },
);

/** Hides a collection or shows it again, and resolves like `togglePortfolioFungible`. */
export const togglePortfolioCollection = typedCreateAsyncThunk(
  'portfolio/togglePortfolioCollection',
  async (sigId: string, { dispatch, getState }) => {
    const account = getState().auth.currentAccount?.address;
    if (!account) return undefined;
    const isShown = readMarks(getState(), 'ignoreCollections')[sigId] === true;
    dispatch(setIgnoreCollection({ account, sigId, nextState: !isShown }));
    return isShown;
  },
);
