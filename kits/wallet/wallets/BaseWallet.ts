import { createQueue } from '../createQueue';
import type { Sealed } from '../EncryptorBase';
import { InvalidSecretError, LockedError } from '../errors';
import type { SecretStore } from '../ports';
import type { Vault } from '../Vault';
import type { WalletType } from '../WalletType';
import type { KitAccount, StoredWallet, WalletState } from './WalletState';

/** What a caller knows of an account; the wallet works out the rest from its index. */
export type AccountChoice = Pick<KitAccount, 'index' | 'address'> & Partial<KitAccount>;

/**
 * A wallet with its accounts. Each change is one write of the whole wallet, so that a crash leaves
 * the state before or the state after it.
 */
export abstract class BaseWallet {
  readonly #store: SecretStore;
  #vault: Vault | undefined;
  #stored: StoredWallet;
  /** Changes read the accounts and write them back: they run one after another. */
  protected readonly inTurn = createQueue();

  constructor(id: string, type: WalletType, store: SecretStore) {
    this.#store = store;
    this.#stored = { walletId: id, type, accounts: [], keys: {} };
  }

  /** Called by the wallet module when it takes the wallet over. */
  attach(vault: Vault, stored?: StoredWallet): void {
    this.#vault = vault;
    if (stored) this.#stored = stored;
  }

  /** Makes what `getState` tells ready, before the wallets count as unlocked. */
  async open(): Promise<void> {}

  /** From here on this object may be out of date: it still tells its accounts, but changes nothing. */
  detach(): void {
    this.#vault = undefined;
  }

  /** Removes the wallet from the store after the changes that are under way. */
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

  /** Replaces the accounts. The new ones are stored with `persist`, else by `persistState`. */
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

  /** The accounts with their keys; refuses one that this wallet can't sign for. */
  protected abstract completeAccounts(accounts: AccountChoice[]): Promise<Partial<StoredWallet>>;

  protected get stored(): StoredWallet {
    return this.#stored;
  }

  protected get vault(): Vault {
    if (!this.#vault) throw new LockedError();
    return this.#vault;
  }

  /** Stores first: what memory holds was written. */
  protected async write(change: Partial<StoredWallet>): Promise<void> {
    if (!this.#vault) throw new LockedError();
    const next = { ...this.#stored, ...change };
    await this.#store.set(next.walletId, JSON.stringify(next));
    this.#stored = next;
  }

  /** Changes what memory holds and writes nothing. */
  protected hold(change: Partial<StoredWallet>): void {
    this.#stored = { ...this.#stored, ...change };
  }

  protected toAccount(index: number, address: string, hdPath = ''): KitAccount {
    const { walletId, type } = this.#stored;
    return { index, address, type, walletId, hdPath };
  }

  /** The key of an account that is kept as it is, by its address. */
  protected requireKey(address: string): Sealed {
    const key = this.#stored.keys[address];
    if (!key) throw new InvalidSecretError(`This wallet holds no key for ${address}`);
    return key;
  }
}
