import { ChainProvider } from './ChainProvider';

/** What the manager needs to know of a network. */
interface ChainRecord {
  chainId: number;
  rpcUrl: string;
  /** Added by the user. It stands beside the built-in network of its chain, not in its place. */
  isCustom?: boolean;
}

interface ProviderManagerConfigs<Config extends ChainRecord> {
  chainConfigs?: Config[];
  /** Given without a value, it clears the current chain. */
  currentChainConfigId?: string;
}

interface Setup<Config extends ChainRecord> {
  chainConfigs: Config[];
  /** A server that passes requests on to chains, and the headers that it asks for. */
  apiUrl?: string;
  apiHeaders?: Record<string, string>;
  /** How long a chain may take to answer. */
  limitMs?: number;
}

const ANSWER_LIMIT_MS = 15_000;

/** Gives each network its provider: the same one, as long as its address stays the same. */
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

  /** The provider of a chain, or nothing when no network has that id. */
  getProvider(chainId: number): ChainProvider | undefined {
    const ofChain = this.configs.chainConfigs?.filter(config => config.chainId === chainId) ?? [];
    const config = ofChain.find(({ isCustom }) => !isCustom) ?? ofChain[0];
    return config && this.getProviderOf(config);
  }

  /** The provider of one particular network. */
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
