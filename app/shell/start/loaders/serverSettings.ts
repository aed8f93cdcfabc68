/*
 * Fetches settings from the server, with one loader for each endpoint. Each loader unwraps its
 * request, so a failure rejects before the lines after it can change the store or the engine. The
 * caller has to handle that rejection.
 */
import { getDapps } from 'app/chains/dappAccess';
import { settingsApi } from 'app/core/api/settingsApi';
import { setCommon, setRestrictedDApps } from 'app/core/app/appSlice';
import { ratesApi } from 'app/core/rates/ratesApi';
import { store } from 'app/core/store/access';
import {
  setDiscordConfig,
  setTwitterConfig,
} from 'app/features/main/dapps/state/externalAuthConfigSlice';

const { endpoints } = settingsApi;
/**
 * Nothing here would ever unsubscribe, so a subscription would keep the cached answers alive.
 */
const ONCE = { subscribe: false };

// What the server doesn't tell stays as it was.

export async function getCommon(): Promise<void> {
  const common = await store.dispatch(endpoints.getCommon.initiate(undefined, ONCE)).unwrap();
  store.dispatch(setCommon(common));
  const { whitelistRPC } = common;
  if (whitelistRPC) getDapps().engine.updateState({ whitelistRpcMethod: whitelistRPC });
}

export async function getRestrictedDApps(): Promise<void> {
  const request = endpoints.getRestrictedDApps.initiate(undefined, ONCE);
  const sites = await store.dispatch(request).unwrap();
  // An empty list doesn't clear the stored one: after `['a.example']`, an answer of `[]` leaves
  // `a.example` restricted.
  if (sites.length > 0) store.dispatch(setRestrictedDApps(sites));
}

export async function getExternalAuthConfig(): Promise<void> {
  const request = endpoints.getExternalAuthConfig.initiate(undefined, ONCE);
  const { twitter, discord } = await store.dispatch(request).unwrap();
  if (twitter) store.dispatch(setTwitterConfig(twitter));
  if (discord) store.dispatch(setDiscordConfig(discord));
}

/** The endpoint puts the rates into the state. */
export async function getUsdQuotes(): Promise<void> {
  await store.dispatch(ratesApi.endpoints.usdQuotes.initiate(undefined, ONCE)).unwrap();
}
