import { SignerManager as KitSignerManager, WalletType } from 'kits/wallet';
import type { DefaultSigner } from 'kits/wallet/signing';
import { walletModule } from './walletModule';

export class SignerManager extends KitSignerManager<DefaultSigner> {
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
        throw new Error('Ziveder wallets are not available yet');
      default: {
        const { DefaultSigner: LocalSigner } = await import('kits/wallet/signing');
        return new LocalSigner(address, this.walletModule);
      }
    }
  }
}

/** Gives the signer of each account that this device can sign for. */
export const signerManager = new SignerManager(walletModule);
