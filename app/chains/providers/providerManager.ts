import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { ProviderManager } from 'kits/chains';
import { DEFAULT_CHAIN_CONFIGS } from '../defaultChainConfigs';

/** Creates the providers. It knows the built-in networks before the stored ones are loaded. */
export const providerManager = new ProviderManager({
  chainConfigs: DEFAULT_CHAIN_CONFIGS,
  apiUrl: WALLET_MANAGER_URL,
  apiHeaders: { api_key: PROXY_API_KEY },
});
