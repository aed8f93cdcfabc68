import type { WalletModule } from '../WalletModule';
import { canSign, type WalletType } from '../WalletType';

/** Finds the signers of the accounts on this device. */
export abstract class SignerManager<Signer> {
  protected readonly walletModule: WalletModule;

  constructor(walletModule: WalletModule) {
    this.walletModule = walletModule;
  }

  /** Creates the signer of an account. `type` is always one that can sign. */
  protected abstract createSigner(address: string, type: WalletType): Promise<Signer> | Signer;

  /** `undefined` if the address is watch-only or not on this device. */
  async getSignerForAddress(address: string): Promise<Signer | undefined> {
    const lowerCase = address.toLowerCase();
    const wallets = await this.walletModule.getWalletByAddress(lowerCase);
    const types = wallets.map(wallet => wallet.getState().type);
    const type = types.find(canSign);
    return type && this.createSigner(lowerCase, type);
  }
}
