import type { ChainConfig } from '../ChainConfig';
import { DEFAULT_CHAIN_CONFIGS } from '../defaultChainConfigs';

export interface ProviderManagerConfigs {
  chainConfigs?: ChainConfig[];
  /** Given without a value, it clears the current chain. */
  currentChainConfigId?: string;
}

/** Knows the networks that the wallet talks to, from the first moment on. */
class ProviderManager {
  configs: ProviderManagerConfigs = { chainConfigs: DEFAULT_CHAIN_CONFIGS };

  /** Called inside a dispatch, so it must not throw. */
  async updateConfigs(changes: ProviderManagerConfigs): Promise<void> {
    this.configs = { ...this.configs, ...changes };
  }
}

export const providerManager = new ProviderManager();
