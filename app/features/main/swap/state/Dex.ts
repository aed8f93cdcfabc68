import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { providerManager } from 'app/chains/providers/providerManager';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { DexFactory, type ProtocolRegistry, ProxyProtocol, UniversalProtocol } from 'kits/swap';
import { readFees, toGasPrice } from './readFees';

const DexRegistry: ProtocolRegistry = {
  proxy: new ProxyProtocol(),
  universal: new UniversalProtocol(),
};

/** The app's only swap engine. */
export const Dex = new DexFactory(WALLET_MANAGER_URL, DexRegistry);
Dex.updateConfigs({ requestConfig: { headers: { api_key: PROXY_API_KEY } } });
// A custom network may have the chain ID of a built-in one. While it is the current network, requests for that chain go
// to it, and never to the built-in network.
Dex.connect({
  getProvider(chainId) {
    const custom = getCustomNetwork(chainId);
    return custom ? providerManager.getProviderOf(custom) : providerManager.getProvider(chainId);
  },
  async getGasPrice(chainId) {
    const fees = await readFees(chainId);
    return fees && toGasPrice(fees);
  },
});
