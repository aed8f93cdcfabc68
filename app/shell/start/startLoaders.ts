import { getDapps, provideDapps } from 'app/chains/dappAccess';
import { providerManager } from 'app/chains/providers/providerManager';
import { chainsApi } from 'app/chains/state/chainsApi';
import { updateOfferedChains } from 'app/chains/state/chainThunks';
import { selectActiveChainConfigs } from 'app/chains/state/selectChains';
import { disconnectLostAccounts } from 'app/connections/connectionsSaga';
import { getEngine, provideSending } from 'app/connections/engine';
import { sessionsManager } from 'app/connections/sessionsManager';
import { cleanUpWalletconnect } from 'app/connections/walletConnect/cleanUpWalletconnect';
import { discoveryApi } from 'app/core/api/discoveryApi';
import { settingsApi } from 'app/core/api/settingsApi';
import { CLIENT_IDENTIFIER } from 'app/core/api/walletManagerApi';
import { setCommon, setDecodedConfig, setRestrictedDApps } from 'app/core/app/appSlice';
import { decodeEncryptedApp } from 'app/core/app/decodeEncryptedApp';
import { fetchDiscoveryListProducts } from 'app/core/app/fetchDiscoveryListProducts';
import { ratesApi } from 'app/core/rates/ratesApi';
import { store } from 'app/core/store/access';
import { externalAuthApi } from 'app/features/main/browser/state/firstParty/externalAuthApi';
import {
  setDiscordConfig,
  setTwitterConfig,
} from 'app/features/main/browser/state/firstParty/externalAuthConfigSlice';
import { prefetchTokenList } from 'app/features/main/swap/state/prefetchTokenList';
import { portfolioMigrateAction } from 'app/holdings/portfolioMigrateAction';
import { appState } from 'app/platform/appState';
import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import { share } from 'app/platform/share';
import type { CompleteTxRequest } from 'app/transactions/requests/TxRequest';

const ONCE = { subscribe: false };

/**
 * Sends a transaction that a site has requested and the user has agreed to. The sheet in which the user agreed has
 * filled in all fields of `request`.
 */
async function sendAgreed(request: unknown, { url }: { url?: string }): Promise<string> {
  const { sendForSite } = await import('app/transactions/sending/sendAndTell');
  return sendForSite(request as CompleteTxRequest, url);
}

/** Restores the connections with dApps. */
async function initModules(): Promise<void> {
  provideSending(sendAgreed);
  const engine = getEngine();
  // Before the sessions are read: even if that fails, the engine must learn of changed networks.
  provideDapps({ engine, sessionsManager });
  await sessionsManager.init();
  await disconnectLostAccounts();
  engine.updateState({ defaultChainId: store.getState().settings.defaultChainId });
  await cleanUpWalletconnect();
}

// Each loader fetches data from a server into the Redux store. Values that the server doesn't send stay unchanged.
const loaders = {
  async getAppConfigs() {
    const request = chainsApi.endpoints.getConfigs.initiate(undefined, ONCE);
    const { data, error } = await store.dispatch(request);
    // Needed even without a response: this action also gives the signers the networks that earlier runs have stored.
    store.dispatch(updateOfferedChains(data?.chains ?? []));
    const { settings, chainConfigs } = store.getState();
    if (settings.singleChainModeEnabled) {
      providerManager.updateConfigs({ currentChainConfigId: chainConfigs.currentConfigId });
    }
    // The assets to migrate may be on networks that only the server lists.
    if (data) await store.dispatch(portfolioMigrateAction());
    if (error) throw error;
  },

  /** The endpoint writes the response into the state. */
  async getConfigurations() {
    await store.dispatch(chainsApi.endpoints.getConfigurations.initiate(undefined, ONCE)).unwrap();
  },

  async getCommon() {
    const request = settingsApi.endpoints.getCommon.initiate(undefined, ONCE);
    const common = await store.dispatch(request).unwrap();
    store.dispatch(setCommon(common));
    const { whitelistRPC } = common;
    if (whitelistRPC) getDapps().engine.updateState({ whitelistRpcMethod: whitelistRPC });
  },

  async getRestrictedDApps() {
    const request = settingsApi.endpoints.getRestrictedDApps.initiate(undefined, ONCE);
    const sites = await store.dispatch(request).unwrap();
    if (sites.length > 0) store.dispatch(setRestrictedDApps(sites));
  },

  /** The feature flags, and the browser's dApps unless the flags hide them. */
  async getBrowserData() {
    const request = settingsApi.endpoints.getEncodedApp.initiate(undefined, ONCE);
    const { data: answer, error } = await store.dispatch(request);
    if (answer) {
      const flags = await decodeEncryptedApp(answer.data, CLIENT_IDENTIFIER);
      store.dispatch(setDecodedConfig(flags));
    }
    const isHidden = store.getState().app.decodedConfig.hide_all_spotlight;
    const hasDApps = isHidden || (await store.dispatch(fetchDiscoveryListProducts()).unwrap());
    if (error || !hasDApps) throw error ?? new Error('The discovery service gave no dApps');
  },

  /** The endpoint writes the rates into the state. */
  async getUsdQuotes() {
    await store.dispatch(ratesApi.endpoints.usdQuotes.initiate(undefined, ONCE)).unwrap();
  },

  async getExternalAuthConfig() {
    const request = externalAuthApi.endpoints.getExternalAuthConfig.initiate(undefined, ONCE);
    const { twitter, discord } = await store.dispatch(request).unwrap();
    if (twitter) store.dispatch(setTwitterConfig(twitter));
    if (discord) store.dispatch(setDiscordConfig(discord));
  },

  async prefetchPortfolioBanner() {
    const { initiate } = discoveryApi.endpoints.portfolioBannerWidgetData;
    await store.dispatch(initiate(undefined, { ...ONCE, forceRefetch: true })).unwrap();
  },

  async getDexTokens() {
    const chains = selectActiveChainConfigs(store.getState());
    await Promise.all(chains.map(({ chainId }) => prefetchTokenList(chainId)));
  },
};

/**
 * Starts all loaders at once, in this order. If one fails, the others go on, and the user sees no error. Failed loaders
 * start again when the internet is back or the app becomes active.
 */
export function startLoaders(): void {
  const failed: [string, () => Promise<void>][] = [];
  const start = (entries: typeof failed) => {
    for (const [name, load] of entries) {
      load().catch(error => {
        Log.error(`${name} error`, error);
        failed.push([name, load]);
      });
    }
  };
  const startFailed = () => start(failed.splice(0));
  share.clearUp();
  initModules().catch(error => Log.error('initModules error', error));
  start(Object.entries(loaders));
  appState.subscribe(status => status === 'active' && startFailed());
  whenBackOnline(startFailed);
}
