import { locationApi } from 'app/core/api/locationApi';
import { store } from 'app/core/store/access';
import { purchaseProvider } from './purchaseProviders';

const DEFAULT_FIAT = 'usd';

/** The currency in which a purchase starts: that of the country, where somebody sells for it. */
export async function getSupportedFiat(): Promise<string> {
  if (!purchaseProvider) return DEFAULT_FIAT;
  const request = locationApi.endpoints.getLocation.initiate(undefined, {
    subscribe: false,
    forceRefetch: true,
  });
  const [{ currency_code }] = await Promise.all([
    store.dispatch(request).unwrap(),
    purchaseProvider.getSupportedFiat(),
  ]);
  const local = currency_code?.toLowerCase() ?? DEFAULT_FIAT;
  const sellers = purchaseProvider.supportedFiat.get(local)?.supportedProvider;
  return sellers?.length ? local : DEFAULT_FIAT;
}
