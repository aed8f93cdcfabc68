import { createQueue } from '../../createQueue';
import type { Sealed } from '../EncryptorBase';
import { InvalidSecretError, LockedError } from '../errors';
import type { SecretStore } from '../ports';
import type { Vault } from '../Vault';
import type { WalletType } from '../WalletType';
import type { KitAccount, StoredWallet, WalletState } from './WalletState';

/** Identifies an account. The wallet computes the other fields itself. */
export type AccountChoice = Pick<KitAccount, 'index' | 'address'> & Partial<KitAccount>;

/**
 * A wallet with its accounts. Each change is one write of the whole wallet, so that a crash leaves
 * the state before or the state after it.
 */
export abstract class BaseWallet {
  readonly #store: SecretStore;
  #vault: Vault | undefined;
  #stored: StoredWallet;
  /** Runs one change at a time: each change reads the accounts and writes them back. */
  protected readonly inTurn = createQueue();

  constructor(id: string, type: WalletType, store: SecretStore) {
    this.#store = store;
    this.#stored = { walletId: id, type, accounts: [], keys: {} };
  }

  /** The wallet module calls this when it creates, loads or adds the wallet. */
  attach(vault: Vault, stored?: StoredWallet): void {
    this.#vault = vault;
    if (stored) this.#stored = stored;
  }

  /** Prepares the data that `getState` returns. Runs before the wallets count as unlocked. */
  async open(): Promise<void> {}

  /**
   * After this, the object may be out of date. It still returns its accounts, but can't store changes. `remove` still
   * deletes the wallet.
   */
  detach(): void {
    this.#vault = undefined;
  }

  /** Deletes the wallet from the store once all changes in progress have ended. */
  remove(): Promise<void> {
    return this.inTurn(async () => {
      await this.#store.clear(this.#stored.walletId);
      this.detach();
    });
  }

  getState(): WalletState {
    const { walletId, type, accounts } = this.#stored;
    return { walletId, type, accounts };
  }

  async getAccounts(): Promise<KitAccount[]> {
    return this.#stored.accounts;
  }

  /** The secret that a backup of this wallet keeps, such as its recovery phrase. */
  abstract getSeed(): Promise<string>;

  /**
   * Replaces the accounts. Without `persist`, the new ones are stored only by the next write, such as `persistState`.
   */
  updateState(
    { accounts }: { accounts?: AccountChoice[] },
    { persist = false } = {},
  ): Promise<void> {
    return this.inTurn(async () => {
      const change = accounts ? await this.completeAccounts(accounts) : {};
      if (persist) await this.write(change);
      else this.hold(change);
    });
  }

  persistState(): Promise<void> {
    return this.inTurn(() => this.write({}));
  }

  async getPrivateKey(address: string): Promise<string | undefined> {
    const sealed = this.#stored.keys[address];
    return sealed && this.vault.unseal(sealed);
  }

  async removeAccount(address: string): Promise<void> {
    await this.inTurn(() => {
      const { [address]: _removed, ...keys } = this.#stored.keys;
      const accounts = this.#stored.accounts.filter(account => account.address !== address);
      return this.write({ accounts, keys });
    });
  }

  /**
   * Returns the chosen accounts, with their keys if the wallet has any. A wallet with keys rejects accounts that don't
   * belong to it.
   */
  protected abstract completeAccounts(accounts: AccountChoice[]): Promise<Partial<StoredWallet>>;

  protected get stored(): StoredWallet {
    return this.#stored;
  }

  protected get vault(): Vault {
    if (!this.#vault) throw new LockedError();
    return this.#vault;
  }

  /** Writes to the store first: if that fails, nothing changes in memory. */
  protected async write(change: Partial<StoredWallet>): Promise<void> {
    if (!this.#vault) throw new LockedError();
    const next = { ...this.#stored, ...change };
    await this.#store.set(next.walletId, JSON.stringify(next));
    this.#stored = next;
  }

  /** Changes the wallet in memory only. */
  protected hold(change: Partial<StoredWallet>): void {
    this.#stored = { ...this.#stored, ...change };
  }

  protected toAccount(index: number, address: string, hdPath = ''): KitAccount {
    const { walletId, type } = this.#stored;
    return { index, address, type, walletId, hdPath };
  }

  /** The encrypted private key of an account. */
  protected requireKey(address: string): Sealed {
    const key = this.#stored.keys[address];
    if (!key) throw new InvalidSecretError(`This wallet holds no key for ${address}`);
    return key;
  }
}
