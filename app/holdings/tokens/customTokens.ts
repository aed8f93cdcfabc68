import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address, $decimals } from 'app/core/api/fields';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import appLabels from 'app/design-system/labels/appLabels';
import { selectHoldingsQuery } from '../holdingsQuery';
import {
  addCustomToken,
  type CustomToken,
  clearAccountCustomTokens,
  removeCustomToken as removeStored,
  removeTokenColor,
  setIgnoreToken,
  toColorKey,
} from '../portfolioSlice';
import { requireAccount } from '../requireAccount';
import { fungibleTokensApi } from './fungibleTokens';
import { listCustomTokens } from './listCustomTokens';

/** The form for adding a token, and the name that its contract returned. */
type NewCustomToken = Pick<CustomToken, 'configId' | 'address' | 'symbol' | 'decimals' | 'name'>;

// These thunks never reject. They resolve with `true` if they succeeded, otherwise with `false`.

export const importCustomToken = typedCreateAsyncThunk(
  'manageTokens/importCustomToken',
  async ({ configId, symbol, decimals, name, ...form }: NewCustomToken, { dispatch, getState }) => {
    try {
      const account = requireAccount(getState().auth.currentAccount);
      const config = getChainConfigById(configId);
      if (!config) throw new Error('Chain config not found');
      const address = $address.parse(form.address);
      if (address === NativeTokenAddress)
        throw new Error("The native coin is always listed and can't be added");
      // Throws if the decimals are invalid: the token's amounts couldn't be read.
      $decimals.parse(decimals);
      const sigId = Sig.craftOn(config, address);
      if (listCustomTokens(getState(), account).some(token => token.sigId === sigId)) {
        Toast.arise({
          content: appLabels.addCustomToken.duplicated,
          intent: 'warning',
          $custom: true,
        });
        return false;
      }
      dispatch(setIgnoreToken({ account, sigId }));
      // Removes a damaged record: it isn't listed, but it would block the new one.
      dispatch(removeStored({ account, sigId }));
      dispatch(addCustomToken({ account, sigId, configId, address, symbol, decimals, name }));
      await WaitForNextFrame();
      return true;
    } catch (error) {
      Log.error('Import custom token failed', error);
      return false;
    }
  },
);

export const removeCustomToken = typedCreateAsyncThunk(
  'manageTokens/removeCustomToken',
  async (sigId: string, { dispatch, getState }) => {
    try {
      const account = requireAccount(getState().auth.currentAccount);
      const stored = listCustomTokens(getState(), account).filter(token => token.sigId === sigId);
      for (const { storedId } of stored) dispatch(removeStored({ account, sigId: storedId }));
      const query = selectHoldingsQuery(getState());
      dispatch(
        fungibleTokensApi.util.updateQueryData('fungibleTokens', query, list => {
          list.items = list.items.filter(token => token.sigId !== sigId);
          list.ids = list.items.map(token => token.sigId);
          delete list.entities[sigId];
        }),
      );
      const unwrapped = Sig.unwrap(sigId);
      const address = $address.safeParse(unwrapped?.salt).data;
      if (!unwrapped || !address) return false;
      dispatch(removeTokenColor(toColorKey(unwrapped.chainConfig.chainId, address)));
      return true;
    } catch (error) {
      Log.error('Remove custom token failed', error);
      return false;
    }
  },
);

export const clearCustomTokens = typedCreateAsyncThunk(
  'manageTokens/clearCustomTokens',
  async (_: undefined, { dispatch, getState }) => {
    try {
      dispatch(clearAccountCustomTokens(requireAccount(getState().auth.currentAccount)));
      return true;
    } catch (error) {
      Log.error('Clear custom tokens failed', error);
      return false;
    }
  },
);
