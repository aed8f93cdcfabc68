import { createQueue } from '../createQueue';
import type { EncryptorBase } from './EncryptorBase';
import { AlreadyExistsError, LockedError, SecretMissingError, WalletErrorCode } from './errors';
import { toAddress } from './keys/address';
import { deriveAccounts } from './keys/deriveAccounts';
import { requirePhrase } from './keys/phrase';
import { toKeyPair } from './keys/privateKey';
import type { PasswordModule } from './PasswordModule';
import type { SecretStore, WalletCrypto } from './ports';
import { Vault } from './Vault';
import { canSign, WalletType } from './WalletType';
import { AddressWallet } from './wallets/AddressWallet';
import type { AccountChoice, BaseWallet } from './wallets/BaseWallet';
import { PkWallet } from './wallets/PkWallet';
import { requireDerivedAddresses, SeedWallet, toSeedWalletId } from './wallets/SeedWallet';
import type { KitAccount, StoredWallet } from './wallets/WalletState';

/** All wallets on this device. They can be read and changed only while unlocked. */
export abstract class WalletModule {
  protected readonly store: SecretStore;
  protected readonly crypto: WalletCrypto;
  readonly #passwords: PasswordModule;
  readonly #encryptor: EncryptorBase;
  /** Each unlock creates a new vault, so that wallet objects from before a lock stay locked. */
  #vault: Vault;
  #wallets: BaseWallet[] = [];
  /** Runs one change at a time: additions check for duplicates before they write. */
  readonly #inTurn = createQueue();
  /** Number of locks so far. If it grows during an unlock, that unlock fails. */
  #locks = 0;

  constructor(
    store: SecretStore,
    crypto: WalletCrypto,
    encryptor: EncryptorBase,
    passwords: PasswordModule,
  ) {
    this.store = store;
    this.crypto = crypto;
    this.#passwords = passwords;
    this.#encryptor = encryptor;
    this.#vault = new Vault(encryptor);
  }

  /** Creates the wallet object for a stored id and type. Throws if the type isn't supported. */
  abstract createWallet(id: string, type: WalletType): BaseWallet;

  get isLocked(): boolean {
    return !this.#vault.isOpen;
  }

  /** Whether wallets are stored. Works while locked, too. */
  async hasWallets(): Promise<boolean> {
    return (await this.store.getKeys()).length > 0;
  }

  /**
   * Opens the wallets. If neither a wallet nor a PIN exists yet, `pin` becomes the new PIN. With `onlyStored`, it
   * rejects if no wallets are stored, and never sets a PIN.
   */
  unlock(pin: string, { onlyStored = false } = {}): Promise<void> {
    const locks = this.#locks;
    return this.#inTurn(async () => {
      const secret = onlyStored
        ? await this.#passwords.getPassword(pin)
        : ((await this.#passwords.findPassword(pin)) ?? (await this.#createFirstPassword(pin)));
      const stored = (await this.store.getValues()).map(text => JSON.parse(text) as StoredWallet);
      if (onlyStored && stored.length === 0) throw new Error('There are no wallets on this device');
      const vault = new Vault(this.#encryptor);
      vault.open(secret);
      const wallets = await Promise.all(stored.map(wallet => this.#load(wallet, vault)));
      if (locks !== this.#locks) throw new LockedError();
      this.#hold(wallets);
      this.#vault = vault;
    });
  }

  lock(): void {
    this.#locks += 1;
    this.#vault.close();
    this.#hold([]);
  }

  /** Checks a PIN without unlocking the wallets. Also `false` if the credential store fails. */
  isValidPasscode(pin: string): Promise<boolean> {
    return this.#passwords.getPassword(pin).then(
      () => true,
      () => false,
    );
  }

  /**
   * Sets a new PIN for the open wallets. The old PIN isn't needed, so that owners who forgot it aren't locked out for
   * good: the caller must have made sure that the owner asks. `isDrawn` marks a generated PIN that the user doesn't
   * know.
   */
  renewPasscode(newPin: string, { isDrawn = false } = {}): Promise<void> {
    return this.#inTurn(async () =>
      this.#passwords.protectPassword(this.#vault.masterSecret, newPin, isDrawn),
    );
  }

  /**
   * Deletes all wallets, then the PIN. In this order a crash never leaves wallets without the secret that decrypts
   * them.
   */
  clear(): Promise<void> {
    return this.#inTurn(async () => {
      await this.store.clearAll();
      // Locks first, because deleting the PIN may fail. Otherwise the user could go on using wallets that are no longer
      // stored, and would lose them at the next start.
      this.lock();
      await this.#passwords.clear();
    });
  }

  /** Adds a recovery phrase with the chosen accounts, by default with only the first. */
  addSeedWallet(text: string, choices: AccountChoice[] = []): Promise<SeedWallet> {
    return this.#inTurn(async () => {
      const phrase = await requirePhrase(text);
      const indexes = [0, ...choices.map(({ index }) => index)];
      const [first, ...chosen] = await deriveAccounts(this.crypto, phrase, indexes);
      if (!first) throw new Error('The phrase has no first account');
      requireDerivedAddresses(choices, chosen);
      const id = toSeedWalletId(first.address);
      if (this.getWalletById(id)) throw new AlreadyExistsError(WalletErrorCode.SEED_EXISTED);
      const accounts = chosen.length > 0 ? chosen : [first];
      // If another wallet has the first account's key, the phrase can still be added with other accounts.
      if (accounts.some(({ index }) => index === first.index))
        this.#refuseTwin(first.address, WalletType.SEED_PHRASE);
      const wallet = this.#make(id, WalletType.SEED_PHRASE, SeedWallet);
      await wallet.create(phrase, accounts);
      this.#wallets.push(wallet);
      return wallet;
    });
  }

  /** Adds a private key. All imported keys share one wallet. */
  addPrivateKeyWallet(text: string): Promise<PkWallet> {
    return this.#inTurn(async () => {
      const pair = await toKeyPair(text);
      this.#refuseTwin(pair.address, WalletType.PRIVATE_KEY);
      return this.#addTo(WalletType.PRIVATE_KEY, PkWallet, wallet => wallet.addKey(pair));
    });
  }

  /** Adds a watch-only address. All watch-only addresses share one wallet. */
  addAddressWallet(text: string): Promise<AddressWallet> {
    return this.#inTurn(async () => {
      const address = await toAddress(text);
      this.#refuseTwin(address, WalletType.ADDRESS);
      return this.#addTo(WalletType.ADDRESS, AddressWallet, wallet => wallet.addAddress(address));
    });
  }

  /** Adds a wallet that was created outside this module, such as a Ziveder wallet. */
  addWallet(wallet: BaseWallet): Promise<void> {
    return this.#inTurn(async () => {
      this.#requireUnlocked();
      const { accounts, type } = wallet.getState();
      for (const { address } of accounts) this.#refuseTwin(address, type);
      wallet.attach(this.#vault);
      await wallet.persistState();
      this.#wallets.push(wallet);
    });
  }

  /** Afterwards, `getState` of the wallet object still returns its accounts. */
  removeWallet(wallet: BaseWallet): Promise<void> {
    return this.#inTurn(() => this.#remove(wallet));
  }

  /** Removes an account. If it is its wallet's last one, the wallet is removed, too. */
  removeAccountOrWallet(type: WalletType, address: string): Promise<void> {
    return this.#inTurn(async () => {
      const wallet = this.getWalletByType(type).find(candidate => holds(candidate, address));
      if (!wallet) return;
      if (wallet.getState().accounts.length > 1) await wallet.removeAccount(address);
      else await this.#remove(wallet);
    });
  }

  getWallets(): BaseWallet[] {
    return [...this.#wallets];
  }

  getWalletById(id: string): BaseWallet | undefined {
    return this.#wallets.find(wallet => wallet.getState().walletId === id);
  }

  getWalletByType(type: WalletType): BaseWallet[] {
    return this.#wallets.filter(wallet => wallet.getState().type === type);
  }

  async getWalletByAddress(address: string): Promise<BaseWallet[]> {
    return this.#wallets.filter(wallet => holds(wallet, address));
  }

  async getAccounts(): Promise<KitAccount[]> {
    return this.#wallets.flatMap(wallet => wallet.getState().accounts);
  }

  /**
   * The account with its private key. `undefined` if this device has no whole key for it: for unknown, watch-only and
   * Ziveder accounts.
   */
  async getAccountByAddress(
    address: string,
  ): Promise<(KitAccount & { privateKey: string }) | undefined> {
    for (const wallet of this.#wallets) {
      const account = wallet.getState().accounts.find(candidate => candidate.address === address);
      const privateKey = account && (await wallet.getPrivateKey(address));
      if (account && privateKey) return { ...account, privateKey };
    }
    return undefined;
  }

  async #createFirstPassword(pin: string): Promise<string> {
    // A new secret would make the stored wallets unreadable for good.
    if (await this.hasWallets()) throw new SecretMissingError();
    return this.#passwords.createPassword(pin);
  }

  #hold(wallets: BaseWallet[]): void {
    for (const former of this.#wallets) former.detach();
    this.#wallets = wallets;
  }

  async #load(stored: StoredWallet, vault: Vault): Promise<BaseWallet> {
    const wallet = this.createWallet(stored.walletId, stored.type);
    wallet.attach(vault, stored);
    await wallet.open();
    return wallet;
  }

  #make<Wallet extends BaseWallet>(
    id: string,
    type: WalletType,
    kind: abstract new (...parts: never[]) => Wallet,
  ): Wallet {
    this.#requireUnlocked();
    const wallet = this.createWallet(id, type);
    if (!(wallet instanceof kind)) throw new Error(`Unsupported wallet ${type}`);
    wallet.attach(this.#vault);
    return wallet;
  }

  async #addTo<Wallet extends BaseWallet>(
    type: WalletType,
    kind: abstract new (...parts: never[]) => Wallet,
    add: (wallet: Wallet) => Promise<void>,
  ): Promise<Wallet> {
    const existing = this.getWalletByType(type).find(wallet => wallet instanceof kind);
    const wallet = (existing as Wallet | undefined) ?? this.#make(type, type, kind);
    await add(wallet);
    if (!existing) this.#wallets.push(wallet);
    return wallet;
  }

  async #remove(wallet: BaseWallet): Promise<void> {
    this.#requireUnlocked();
    const { walletId } = wallet.getState();
    await wallet.remove();
    this.#wallets = this.#wallets.filter(candidate => candidate.getState().walletId !== walletId);
  }

  #refuseTwin(address: string, type: WalletType): void {
    this.#requireUnlocked();
    const twins = this.#wallets
      .filter(wallet => holds(wallet, address))
      .map(wallet => wallet.getState().type)
      // A watch-only address may be added again with its phrase or private key.
      .filter(twin => !canSign(type) || canSign(twin));
    if (twins.length === 0) return;
    throw new AlreadyExistsError(
      twins.includes(type)
        ? WalletErrorCode.ACCOUNT_EXISTED
        : WalletErrorCode.ACCOUNT_EXISTED_IN_OTHER_WALLET,
    );
  }

  #requireUnlocked(): void {
    if (this.isLocked) throw new LockedError();
  }
}

const holds = (wallet: BaseWallet, address: string): boolean =>
  wallet.getState().accounts.some(account => account.address === address);
