/*
 * Connects the wallet kit to the app's key storage, encryption and random source, and creates the
 * two module instances that the app shares. `createWallet` turns a stored type into the matching
 * wallet class.
 */
import { random } from 'app/platform/random';
import {
  AddressWallet,
  type BaseWallet,
  WalletModule as KitWalletModule,
  MpcWallet,
  PasswordModule,
  PkWallet,
  SeedWallet,
  WalletType,
} from 'kits/wallet';
import { passwordStore, walletStore } from './secrets/BaseKeychainStore';
import { Encryptor, walletCrypto } from './secrets/Encryptor';
import { mpcSdk } from './ziveder/mpcSdk';

export class WalletModule extends KitWalletModule {
  /**
   * Every wallet gets its id and the same store; a seed wallet also needs the crypto, an MPC
   * wallet the SDK.
   */
  override createWallet(id: string, type: WalletType): BaseWallet {
    switch (type) {
      case WalletType.SEED_PHRASE:
        return new SeedWallet(this.crypto, id, this.store);
      case WalletType.PRIVATE_KEY:
        return new PkWallet(id, this.store);
      case WalletType.ADDRESS:
        return new AddressWallet(id, this.store);
      case WalletType.MPC:
        return new MpcWallet(id, this.store, mpcSdk);
      default:
        throw new Error(`Unsupported wallet ${type}`);
    }
  }
}

/**
 * Must be created before `walletModule`, which takes it as an argument.
 */
export const passwordModule = new PasswordModule(
  passwordStore,
  walletCrypto,
  new Encryptor(),
  random.getBytes,
);

export const walletModule = new WalletModule(
  walletStore,
  walletCrypto,
  new Encryptor(),
  passwordModule,
);
