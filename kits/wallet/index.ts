/** Everything except the signers, which load ethers. Import those from `kits/wallet/signing`. */
export { EncryptorBase, type Sealed } from './EncryptorBase';
export {
  AlreadyExistsError,
  LockedError,
  WalletErrorCode,
  WrongPinError,
} from './errors';
export { toAddress } from './keys/address';
export { deriveAccounts } from './keys/deriveAccounts';
export { createPhrase, findUnknownWord, normalizePhrase, requirePhrase } from './keys/phrase';
export { isValidPrivateKey, toKeyPair } from './keys/privateKey';
export { PasswordModule } from './PasswordModule';
export type { SecretStore, WalletCrypto } from './ports';
export { SignerManager } from './signing/SignerManager';
export { WalletModule } from './WalletModule';
export { WalletType } from './WalletType';
export { AddressWallet } from './wallets/AddressWallet';
export { BaseWallet } from './wallets/BaseWallet';
export {
  BackupFailedError,
  type MpcAuth,
  MpcWallet,
  OtherWalletError,
} from './wallets/MpcWallet';
export { PkWallet } from './wallets/PkWallet';
export { SeedWallet, toFirstAddress } from './wallets/SeedWallet';
export type { KitAccount, WalletState } from './wallets/WalletState';
