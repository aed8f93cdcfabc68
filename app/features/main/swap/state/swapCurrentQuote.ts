import { reloadFungibleTokens } from 'app/holdings/tokens/fungibleTokens';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { SwapError } from 'kits/swap';
import { reloadDexBalance } from './balances';
import { Dex } from './Dex';
import { dexActions } from './dexSlice';
import { selectCurrentQuote } from './quotes';
import { isAskedNow } from './selectQuoteParams';

/** Swaps what the form shows, once, and waits until it is done. The quote's events tell what fails. */
export const swapCurrentQuote =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const quote = selectCurrentQuote(getState());
    if (!quote || getState().dex.handlingQuote || !isAskedNow(getState(), quote.params)) return;
    dispatch(dexActions.setHandlingQuote(true));
    try {
      const { signerManager } = await import('app/wallets/signerManager');
      const signer = await signerManager.getSignerForAddress(quote.params.account);
      if (!signer) throw new Error('No signer found');
      await Dex.use(signer).handle(quote, { waitForReceipt: true }).catch(unlessItWasSent);
      // Who has gone on to another swap meanwhile keeps that.
      if (isAskedNow(getState(), quote.params)) dispatch(dexActions.softClean());
      void dispatch(reloadDexBalance());
      void dispatch(reloadFungibleTokens({ refetch: false }));
    } catch (error) {
      Log.error('Failed to handle quote', error);
    } finally {
      dispatch(dexActions.setHandlingQuote(false));
    }
  };

/** What was sent may still be mined: who found the same amount in the form would swap it a second time. */
function unlessItWasSent(error: unknown): void {
  if (!(error instanceof SwapError) || error.code !== 'NOT_CONFIRMED') throw error;
}
