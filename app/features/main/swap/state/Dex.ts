import { providerManager } from 'app/chains/providers/providerManager';
import { PROXY_API_KEY, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { DexFactory, ProtocolRegistry, ProxyProtocol, UniversalProtocol } from 'kits/swap';

const DexRegistry = new ProtocolRegistry();
DexRegistry.register(new ProxyProtocol());
DexRegistry.register(new UniversalProtocol());

/** The swap engine. */
export const Dex = new DexFactory(WALLET_MANAGER_URL, DexRegistry);
Dex.updateConfigs({ requestConfig: { headers: { api_key: PROXY_API_KEY } } });
// It always knows the present list of networks.
Dex.connect(providerManager);
