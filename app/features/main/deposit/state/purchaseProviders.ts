import { locationApi } from 'app/core/api/locationApi';
import { settingsApi } from 'app/core/api/settingsApi';
import {
  BUY_PAGES_URL,
  MOONPAY_API_KEY,
  ONMETA_API_KEY,
  PURCHASE_SERVICE_URL,
  RAMP_API_KEY,
  TRANSAK_API_KEY,
  WALLET_MANAGER_URL,
} from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import {
  MoonPayProvider,
  OnmetaProvider,
  PurchaseProvider,
  RampNetworkProvider,
  TransakProvider,
} from 'kits/onramp';
import { waitAtMost } from 'kits/waitAtMost';

const locate = (id: string, ownPage: string) => ({
  id,
  pageUrl: BUY_PAGES_URL ? `${BUY_PAGES_URL}/${id}` : ownPage,
});

/** All sellers that the wallet supports. The server allows some of them. */
const PROVIDERS = [
  new MoonPayProvider({
    ...locate('moonpay', 'https://buy.moonpay.com'),
    name: 'MoonPay',
    apiKey: MOONPAY_API_KEY,
    serverUrl: PURCHASE_SERVICE_URL,
  }),
  new RampNetworkProvider({
    ...locate('ramp', 'https://app.ramp.network'),
    name: 'Ramp',
    apiKey: RAMP_API_KEY,
  }),
  new OnmetaProvider({
    ...locate('onmeta', 'https://platform.onmeta.in'),
    name: 'Onmeta',
    apiKey: ONMETA_API_KEY,
  }),
  new TransakProvider({
    ...locate('transak', 'https://global.transak.com'),
    name: 'Transak',
    apiKey: TRANSAK_API_KEY,
  }),
];

/** `undefined` until the server has named a seller, and while it allows none. */
export let purchaseProvider: PurchaseProvider | undefined;

/**
 * Looks up which sellers the server allows. Returns `false` if the server doesn't respond: then the sellers stay as
 * they were.
 */
export async function renewPurchaseProvider(): Promise<boolean> {
  const request = settingsApi.endpoints.getCommon.initiate(undefined, { subscribe: false });
  const { data } = await store.dispatch(request);
  const allowed = data?.fiat_providers?.map(({ id }) => id);
  if (!allowed) return data !== undefined;
  const providers = PROVIDERS.filter(({ id }) => allowed.includes(id));
  purchaseProvider =
    providers.length > 0 ? new PurchaseProvider(providers, WALLET_MANAGER_URL) : undefined;
  return true;
}

const DEFAULT_FIAT = 'usd';
const LOCATION_LIMIT_MS = 5000;

/**
 * The initial currency of a purchase. It is the local one, if the country is found in time and a seller accepts its
 * currency, and otherwise US dollars.
 */
export async function findLocalFiat(): Promise<string> {
  await renewPurchaseProvider();
  if (!purchaseProvider) return DEFAULT_FIAT;
  const request = locationApi.endpoints.getLocation.initiate(undefined, {
    subscribe: false,
    forceRefetch: true,
  });
  const [location] = await Promise.all([
    waitAtMost(LOCATION_LIMIT_MS, store.dispatch(request)),
    purchaseProvider.getSupportedFiat(),
  ]);
  const local = location?.data?.currency_code?.toLowerCase() ?? DEFAULT_FIAT;
  const sellers = purchaseProvider.supportedFiat.get(local)?.supportedProvider;
  return sellers?.length ? local : DEFAULT_FIAT;
}
