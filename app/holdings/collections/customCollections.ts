/*
 * Lets the user add, remove and clear custom collections of the current account. An import first
 * identifies the collection by its `sigId`, then asks the contract whether the account holds the
 * given NFT, and changes the store only after all checks have passed. A removal also edits the
 * cached result of the collections query, so that the list changes without a new request. Errors
 * are caught and logged in each thunk, and the caller learns of them through the result.
 */
import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address } from 'app/core/api/fields';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { selectHoldingsQuery } from '../holdingsQuery';
import {
  addCustomCollection,
  clearAccountCustomCollection,
  removeCustomCollection as removeStored,
  setIgnoreCollection,
} from '../portfolioSlice';
import { requireAccount } from '../requireAccount';
import { collectionsApi } from './collections';
import { isTokenId, listCustomCollections } from './listCustomCollections';

const label = appLabels.addCustomNFTs;

/** The form for adding a collection. It names one NFT that the account holds. */
interface NewCustomCollection {
  chainConfigId: string;
  contractAddress: string;
  tokenId: string;
}

// These thunks never reject. They resolve with `true` if they succeeded, otherwise with `false`.

export const importCustomCollection = typedCreateAsyncThunk(
  'manageNfts/importCustomCollection',
  async (
    { chainConfigId, tokenId, ...form }: NewCustomCollection,
    { dispatch, getState, signal },
  ) => {
    // Returns `false` in every case, so a caller can refuse and leave in one statement. After an
    // abort it shows no toast.
    const refuse = (content: string, duration?: number) => {
      if (signal.aborted) return false;
      Toast.arise({ content, duration, intent: 'warning', $custom: true });
      return false;
    };
    try {
      const account = requireAccount(getState().auth.currentAccount);
      const config = getChainConfigById(chainConfigId);
      if (!config) throw new Error('Chain config not found');
      // Throws on an invalid address, which ends in the `catch` block with the general message.
      // The parsed address is used from here on, for the `sigId`, the contract calls and the
      // stored record alike.
      const contractAddress = $address.parse(form.contractAddress);
      const sigId = Sig.craftOn(config, contractAddress);
      // Can hold several records: `sigId` is worked out anew from chain and address, so records
      // stored under different keys may turn out to be the same collection.
      const known = listCustomCollections(getState(), account).filter(it => it.sigId === sigId);
      // Loaded on demand, so the contract code is needed only once somebody adds a collection. A
      // failed load is handled like a failed request.
      const { readNft } = await import('./collectionContracts');
      const read = (id: string) => readNft(config.chainId, account, contractAddress, id);
      // The collection may have been added before. If the account no longer holds the NFT by which it was added, the
      // new NFT replaces that one.
      const held = known.map(
        async ({ tokenId: id }) => isTokenId(id) && (await read(id))?.isHeld === true,
      );
      // One NFT that is still held is enough to refuse. If a read fails, `Promise.all` rejects and
      // the import stops, so an unreachable network isn't mistaken for an NFT that was sold.
      if ((await Promise.all(held)).includes(true)) {
        return refuse(label.generalErrors.duplicated, 3000);
      }
      const piece = await read(tokenId);
      // The last wait is over here. Without this check, an import that was aborted during the read
      // would still change the store.
      if (signal.aborted) return false;
      // The order matters: no result means that neither standard fits the contract, and only with
      // a result can `isHeld` be asked.
      if (!piece) return refuse(label.generalErrors.standard);
      if (!piece.isHeld) return refuse(label.generalErrors.ownership);
      const { standard } = piece;
      // Without `nextState`, this takes away the mark that hides the collection. A user who adds a
      // hidden collection again expects to see it.
      dispatch(setIgnoreCollection({ account, sigId }));
      // Also removes a damaged record: it isn't listed, but it would block the new one.
      const storedIds = [sigId, ...known.map(({ storedId }) => storedId)];
      for (const id of storedIds) dispatch(removeStored({ account, sigId: id }));
      dispatch(
        addCustomCollection({
          account,
          collection: { sigId, tokenId, chainConfigId, contractAddress, standard },
        }),
      );
      return true;
    } catch (error) {
      Log.error('Error importing custom collection', error);
      return refuse(commonLabel.tryAgainLater);
    }
  },
);

export const removeCustomCollection = typedCreateAsyncThunk(
  'manageNfts/removeCustomCollection',
  async (sigId: string, { dispatch, getState }) => {
    try {
      const account = requireAccount(getState().auth.currentAccount);
      const stored = listCustomCollections(getState(), account).filter(it => it.sigId === sigId);
      // Records are matched by their present `sigId` but stored under `storedId`, so the latter is
      // the key to remove.
      for (const { storedId } of stored) dispatch(removeStored({ account, sigId: storedId }));
      const query = selectHoldingsQuery(getState());
      // Changes only the cache entry for exactly this query; if there is none, nothing happens.
      // `items`, `ids` and `entities` describe the same set and have to be changed together.
      dispatch(
        collectionsApi.util.updateQueryData('collections', query, list => {
          list.items = list.items.filter(collection => collection.sigId !== sigId);
          list.ids = list.items.map(collection => collection.sigId);
          delete list.entities[sigId];
        }),
      );
      return true;
    } catch (error) {
      Log.error('Error removing custom collection', error);
      return false;
    }
  },
);

/**
 * Empties the stored records of the current account only. `readCollections` leaves out custom
 * entries that are no longer stored when it next runs.
 */
export const clearCustomCollections = typedCreateAsyncThunk(
  'manageNfts/clearCustomCollections',
  async (_: undefined, { dispatch, getState }) => {
    try {
      dispatch(clearAccountCustomCollection(requireAccount(getState().auth.currentAccount)));
      return true;
    } catch (error) {
      Log.error('Error clearing custom collections', error);
      return false;
    }
  },
);
