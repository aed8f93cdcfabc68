import type { RootState } from 'app/shell/store/store';
import { CurrencyCode } from '../settings/currencies';
import { getUsdQuote } from './usdQuotesSlice';

/** What one US dollar buys in the display currency. Absent while nobody has told. */
export function selectExchangeRate({ settings, usdQuotes }: RootState): number | undefined {
  const { code } = settings.currency;
  return code === CurrencyCode.USD ? 1 : getUsdQuote(usdQuotes, code)?.rate;
}
