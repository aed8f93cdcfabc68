import type { ProviderManager } from 'kits/chains';

/** The swap engine. Nothing is swapped yet, so it needs neither networks nor tokens. */
export const Dex = {
  connect: async (_providers: Pick<ProviderManager, 'getProvider'>): Promise<void> => {},
};
