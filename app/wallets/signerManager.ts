import type { ChainConfig } from 'app/chains/ChainConfig';
import { providerManager } from 'app/chains/providers/providerManager';
import { SignerManager as KitSignerManager, MpcWallet, WalletType } from 'kits/wallet';
import type { DefaultSigner } from 'kits/wallet/signing';
import { walletModule } from './walletModule';

/** Where a Ziveder wallet's transactions go, by chain id: its service talks to the chains itself. */
interface SignerConfigs {
  rpcUrls: Record<number, string>;
  freeGasUrls: Record<number, string | undefined>;
}

/** Of several networks with one chain id the last counts. */
export const toSignerConfigs = (chains: ChainConfig[]): SignerConfigs => ({
  rpcUrls: Object.fromEntries(chains.map(({ chainId, rpcUrl }) => [chainId, rpcUrl])),
  freeGasUrls: Object.fromEntries(
    chains.map(({ chainId, freeGasRpcUrl }) => [chainId, freeGasRpcUrl]),
  ),
});

export class SignerManager extends KitSignerManager<DefaultSigner> {
  configs = toSignerConfigs(providerManager.configs.chainConfigs ?? []);

  updateConfigs(changes: Partial<SignerConfigs>): void {
    this.configs = { ...this.configs, ...changes };
  }

  protected override async createSigner(
    address: string,
    type: WalletType,
  ): Promise<DefaultSigner | undefined> {
    switch (type) {
      case WalletType.ADDRESS:
      case WalletType.TREZOR:
      case WalletType.LEDGER:
        return undefined;
      case WalletType.MPC:
        return this.#createZivederSigner(address);
      default: {
        const { DefaultSigner: LocalSigner } = await import('kits/wallet/signing');
        return new LocalSigner(address, this.walletModule);
      }
    }
  }

  /** Its key is whole only for the moment of a signature, which takes one request to the service. */
  async #createZivederSigner(address: string): Promise<DefaultSigner> {
    const { DefaultSigner: LocalSigner } = await import('kits/wallet/signing');
    return new LocalSigner(address, {
      getAccountByAddress: async () => {
        const wallets = await this.walletModule.getWalletByAddress(address);
        const wallet = wallets.find(candidate => candidate instanceof MpcWallet);
        return wallet && { privateKey: await wallet.joinKey() };
      },
    });
  }
}

/** Gives the signer of each account that this device can sign for. */
export const signerManager = new SignerManager(walletModule);
