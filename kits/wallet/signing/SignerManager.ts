import type { WalletModule } from '../WalletModule';
import { canSign, type WalletType } from '../WalletType';

/** Gives the signer of a local account. */
export abstract class SignerManager<Signer> {
  protected readonly walletModule: WalletModule;

  constructor(walletModule: WalletModule) {
    this.walletModule = walletModule;
  }

  /** The signer of an account of the given kind, which is one that can sign. */
  protected abstract createSigner(address: string, type: WalletType): Promise<Signer> | Signer;

  /** Nothing for an address that is no local account or is only watched. */
  async getSignerForAddress(address: string): Promise<Signer | undefined> {
    const lowerCase = address.toLowerCase();
    const wallets = await this.walletModule.getWalletByAddress(lowerCase);
    const types = wallets.map(wallet => wallet.getState().type);
    const type = types.find(canSign);
    return type && this.createSigner(lowerCase, type);
  }
}
