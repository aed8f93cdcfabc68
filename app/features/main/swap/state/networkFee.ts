import type { AppDispatch, RootState } from 'app/shell/store/store';
import { FETCH_INTERVAL_MS } from 'app/transactions/fees/gasEstimationSaga';
import { type DexQuote, getCurrencyAddress, SwapError } from 'kits/swap';
import { timeSince } from 'kits/timeSince';
import { Dex } from './Dex';
import { dexActions, type NetworkFee } from './dexSlice';
import { selectCurrentQuote } from './quotes';
import { type Fees, readFees, toGasPrice } from './readFees';

/**
 * Identifies the provider, the route and the tokens of a quote. This text stays the same when the quotes are refetched,
 * so the fee that is shown can be matched with the new quote.
 */
const describeWay = ({ pairId, params: { chainId, tokenIn, tokenOut } }: DexQuote) =>
  [pairId, chainId, getCurrencyAddress(tokenIn), getCurrencyAddress(tokenOut)].join(' ');

/**
 * The network fee that the form shows for the chosen quote. When new quotes arrive, the last fee of the same provider
 * and route stays until the new one has been estimated.
 */
export function selectNetworkFee(state: RootState): NetworkFee | undefined {
  const quote = selectCurrentQuote(state);
  const { networkFee } = state.dex;
  return quote && networkFee?.way === describeWay(quote) ? networkFee : undefined;
}

/** Estimates the network fee of the chosen quote again. Never rejects. */
export const reloadNetworkFee =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const quote = selectCurrentQuote(getState());
    if (!quote) return;
    const way = describeWay(quote);
    const { neededGas } = getState().dex;
    const gas = neededGas?.way === way ? larger(neededGas.gas, quote.gas) : quote.gas;
    const cost = await Dex.estimateNetworkCost({ ...quote, gas }).catch(error => {
      Log.error('estimate network cost failed: ', error);
      return undefined;
    });
    const isShown = selectCurrentQuote(getState())?.quoteId === quote.quoteId;
    if (isShown) dispatch(dexActions.setNetworkFee({ way, gas, cost }));
  };

const larger = (one: bigint, other: bigint) => (one > other ? one : other);

/**
 * Returns a function that reads the present fees for a transaction of the swap. Fees change all the time, but no
 * transaction may cost more than twice the fee shown when the user pressed the button. If it would, the function
 * rejects and the form shows the new fee. The next press agrees to it.
 */
export const keepToFee =
  (quote: DexQuote) =>
  (dispatch: AppDispatch, getState: () => RootState): ((gas?: bigint) => Promise<Fees>) => {
    const shown = selectNetworkFee(getState());
    let latest: { fees: Fees | undefined; readAt: number } | undefined;
    return async (neededGas = 0n) => {
      if (!latest || timeSince(latest.readAt) > FETCH_INTERVAL_MS) {
        latest = { fees: await readFees(quote.params.chainId), readAt: Date.now() };
      }
      const { fees } = latest;
      if (!fees || !shown?.cost) throw new SwapError('UNAVAILABLE');
      const gas = larger(neededGas, shown.gas);
      if (gas * toGasPrice(fees) <= 2n * shown.cost.amount.quotient) return fees;
      dispatch(dexActions.rejectNetworkFee({ way: describeWay(quote), gas }));
      throw new SwapError('FEE_RISEN');
    };
  };
