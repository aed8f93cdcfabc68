/*
 * Enters the most of a balance that can be sold as the form's sell amount. A native coin also pays
 * for gas, so its gas price is awaited first, and the form is compared with its state before that
 * wait.
 */
import { ONE_SECOND } from 'app/design-system/time/durations';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { type CurrencyAmount, maxAmountSpend } from 'kits/swap';
import { waitAtMost } from 'kits/waitAtMost';
import { Dex } from './Dex';
import { dexActions, Field } from './dexSlice';

const PRICE_LIMIT_MS = 2 * ONE_SECOND;

/** Enters the largest amount that the account can sell. */
export const sellAll =
  (balance: CurrencyAmount) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const { tokenIn, typingAmount } = getState().dex;
    const { isNative, chainId } = balance.currency;
    const gasPrice = isNative ? await readGasPrice(chainId) : undefined;
    // If the user has typed on or chosen another token meanwhile, that stays.
    const { dex } = getState();
    if (dex.tokenIn !== tokenIn || dex.typingAmount !== typingAmount) return;
    const amount = maxAmountSpend(balance, gasPrice)?.toExact();
    if (!amount) return;
    const all = { field: Field.TokenIn, amount };
    dispatch(dexActions.setAmount(all));
    // matchesForm accepts quotes only while the two amounts are equal, so both get the same text.
    dispatch(dexActions.setTypingAmount(all));
  };

const readGasPrice = (chainId: number): Promise<bigint | undefined> =>
  waitAtMost(PRICE_LIMIT_MS, Dex.getGasPrice(chainId)).catch(error => {
    Log.error('Failed to read the gas price', error);
    // A failure or a timeout doesn't stop sellAll, which then goes on without a price.
    return undefined;
  });
