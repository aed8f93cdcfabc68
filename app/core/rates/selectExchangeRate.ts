import type { RootState } from 'app/shell/store/store';
import { CurrencyCode } from '../settings/currencies';
import { getUsdQuote } from './usdQuotesSlice';

/** How much of the display currency equals one US dollar. `undefined` if unknown. */
export function selectExchangeRate({ settings, usdQuotes }: RootState): number | undefined {
  const { code } = settings.currency;
  return code === CurrencyCode.USD ? 1 : getUsdQuote(usdQuotes, code)?.rate;
}
