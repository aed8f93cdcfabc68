import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { toReadingTime } from 'app/core/toast/toastSlice';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { requireDecimals, WrongDecimalsError } from 'app/holdings/tokens/fetchDecimals';
import { reloadFungibleTokens } from 'app/holdings/tokens/fungibleTokens';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { type DexQuote, SwapError } from 'kits/swap';
import { type ProgressMessage, toProgressMessage } from '../rules/toProgressMessage';
import { reloadDexBalance } from './balances';
import { Dex } from './Dex';
import { dexActions } from './dexSlice';
import { keepToFee } from './networkFee';
import { selectCurrentQuote } from './quotes';
import { quotesApi } from './quotesApi';
import { matchesForm } from './selectQuoteParams';

const LEAST_SHOWN_MS = 3.8 * ONE_SECOND;

/**
 * Makes the swap that the form shows, and resolves once it has ended. Does nothing if one is in progress. The quote's
 * events report failures, except those before the swap begins, such as a missing signer.
 */
export const swapCurrentQuote =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const quote = selectCurrentQuote(getState());
    if (!quote || getState().dex.handlingQuote || !matchesForm(getState(), quote.params)) return;
    const getFees = dispatch(keepToFee(quote));
    dispatch(dexActions.setHandlingQuote(true));
    // Keeps the quote in the cache, so that the form shows it until the end. No new quotes are fetched meanwhile.
    const shown = dispatch(quotesApi.endpoints.aggregateQuotes.initiate(quote.params));
    const unsubscribe = Dex.subscribe(quote.quoteId, event =>
      dispatch(showProgress(toProgressMessage(event))),
    );
    try {
      const [{ signerManager }, { sendForSwap }] = await Promise.all([
        import('app/wallets/signerManager'),
        import('./sendForSwap'),
      ]);
      const signer = await signerManager.getSignerForAddress(quote.params.account);
      if (!signer) throw new Error('No signer found');
      const { chainId } = quote.params;
      if (getCustomNetwork(chainId)) throw new Error('A custom network has replaced this chain');
      await Dex.use(signer)
        .handle(quote, {
          waitForReceipt: true,
          send: sendForSwap(quote, getFees),
          verify: () => Promise.all([verifyDecimals(quote), getFees()]),
        })
        .catch(unlessItWasSent);
      // If the user has begun another swap meanwhile, its amount stays.
      if (matchesForm(getState(), quote.params)) dispatch(dexActions.softClean());
      void dispatch(reloadFungibleTokens({ refetch: false }));
    } catch (error) {
      Log.error('Failed to handle quote', error);
    } finally {
      unsubscribe();
      shown.unsubscribe();
      dispatch(dexActions.setHandlingQuote(false));
      // Also after a failure: the swap may have cost fees, or failed because the shown balance was out of date.
      void dispatch(reloadDexBalance());
    }
  };

/** Rejects if one of the two tokens has other decimals than the form assumes. */
async function verifyDecimals({ params }: DexQuote): Promise<void> {
  const tokens = [params.tokenIn, params.tokenOut].filter(currency => !currency.isNative);
  try {
    await Promise.all(tokens.map(requireDecimals));
  } catch (cause) {
    if (!(cause instanceof WrongDecimalsError)) throw cause;
    throw new SwapError('WRONG_DECIMALS', { cause });
  }
}

/**
 * Rethrows the error, unless this swap or an earlier try may still go through. Then the form must be cleared: if it
 * kept the amount, the user could swap it a second time.
 */
function unlessItWasSent(error: unknown): void {
  const codes = ['NOT_CONFIRMED', 'MAYBE_SENT'];
  if (!(error instanceof SwapError) || !codes.includes(error.code)) throw error;
}

/**
 * Shows the message in the banner of the swap screen. If the user is on another screen when the swap ends, a toast
 * shows the result.
 */
const showProgress =
  (message: ProgressMessage) =>
  (dispatch: AppDispatch, getState: () => RootState): void => {
    const { title, description, outcome, isLast } = message;
    const content = description ? `${title}: ${description}` : title;
    const duration = Math.max(LEAST_SHOWN_MS, toReadingTime(content));
    if (isLast && navigationRef.getCurrentRoute()?.name !== 'Dex') {
      const intent = outcome && ({ success: 'success', failure: 'danger' } as const)[outcome];
      Toast.arise({ content, intent, duration });
      dispatch(dexActions.setProgress());
      return;
    }
    dispatch(dexActions.setProgress(message));
    if (!isLast) return;
    setTimeout(() => {
      if (getState().dex.progress === message) dispatch(dexActions.setProgress());
    }, duration);
  };
