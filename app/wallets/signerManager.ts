/*
 * Supplies the signer for an address, with the kit's manager as the base and the app's wallet
 * module as the source of wallets. The wallet's type decides which signer class is loaded and
 * created. MPC signers also get the free gas URLs by chain ID, which start from the provider
 * configuration and can be replaced later.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { providerManager } from 'app/chains/providers/providerManager';
import { SignerManager as KitSignerManager, WalletType } from 'kits/wallet';
import type { DefaultSigner } from 'kits/wallet/signing';
import { walletModule } from './walletModule';
import type { FreeGasUrls } from './ziveder/MpcSigner';

interface SignerConfigs {
  freeGasUrls: FreeGasUrls;
}

/** If several networks have the same chain ID, the last one counts. */
export const toSignerConfigs = (chains: ChainConfig[]): SignerConfigs => ({
  freeGasUrls: Object.fromEntries(
    chains.map(({ chainId, freeGasRpcUrl }) => [chainId, freeGasRpcUrl]),
  ),
});

export class SignerManager extends KitSignerManager<DefaultSigner> {
  configs = toSignerConfigs(providerManager.configs.chainConfigs ?? []);

  updateConfigs(changes: Partial<SignerConfigs>): void {
    // Merges only the top level: a new `freeGasUrls` replaces the whole map, so it must list all
    // chains.
    this.configs = { ...this.configs, ...changes };
  }

  protected override async createSigner(address: string, type: WalletType): Promise<DefaultSigner> {
    if (type === WalletType.MPC) {
      const { MpcSigner } = await import('./ziveder/MpcSigner');
      return new MpcSigner(this.configs.freeGasUrls, address, this.walletModule);
    }
    const { DefaultSigner: LocalSigner } = await import('kits/wallet/signing');
    return new LocalSigner(address, this.walletModule);
  }
}

export const signerManager = new SignerManager(walletModule);
