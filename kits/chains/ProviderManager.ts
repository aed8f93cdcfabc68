import { ChainProvider } from './ChainProvider';

/** The fields of a network that the manager uses. */
interface ChainRecord {
  chainId: number;
  rpcUrl: string;
  /** Whether the user added the network. `getProvider` prefers the built-in network of the same chain. */
  isCustom?: boolean;
}

interface ProviderManagerConfigs<Config extends ChainRecord> {
  chainConfigs?: Config[];
  /** Only stored in `configs`. No provider depends on it. */
  currentChainConfigId?: string;
}

interface Setup<Config extends ChainRecord> {
  chainConfigs: Config[];
  /** A proxy server for chain requests. Only requests to it carry `apiHeaders`. */
  apiUrl?: string;
  apiHeaders?: Record<string, string>;
  /** The time limit of a request. Default: 15 seconds. */
  limitMs?: number;
}

const ANSWER_LIMIT_MS = 15_000;

/** Creates one provider per network, and keeps it until the network's URL changes. */
export class ProviderManager<Config extends ChainRecord = ChainRecord> {
  readonly #setup: Setup<Config>;
  readonly #providers = new Map<string, ChainProvider>();
  configs: ProviderManagerConfigs<Config>;

  constructor(setup: Setup<Config>) {
    this.#setup = setup;
    this.configs = { chainConfigs: setup.chainConfigs };
  }

  updateConfigs(changes: ProviderManagerConfigs<Config>): void {
    this.configs = { ...this.configs, ...changes };
  }

  /** `undefined` if no network has this chain id. Prefers the built-in network to a custom one. */
  getProvider(chainId: number): ChainProvider | undefined {
    const ofChain = this.configs.chainConfigs?.filter(config => config.chainId === chainId) ?? [];
    const config = ofChain.find(({ isCustom }) => !isCustom) ?? ofChain[0];
    return config && this.getProviderOf(config);
  }

  /** The provider of exactly this network, built-in or custom. */
  getProviderOf({ chainId, rpcUrl }: ChainRecord): ChainProvider {
    const key = `${chainId} ${rpcUrl}`;
    const known = this.#providers.get(key);
    if (known) return known;
    const { apiUrl, apiHeaders = {}, limitMs = ANSWER_LIMIT_MS } = this.#setup;
    const headers = apiUrl && rpcUrl.startsWith(`${apiUrl}/`) ? apiHeaders : {};
    const provider = new ChainProvider({ chainId, rpcUrl, headers, limitMs });
    this.#providers.set(key, provider);
    return provider;
  }
}
