/*
 * Keeps a sealed recovery phrase, and beside each account the sealed private key derived from it.
 * Adding or choosing accounts unseals the phrase and derives them again, then `#sealAll` builds
 * the `accounts` and `keys` that go into one change. Adding runs in the base class's queue,
 * because the next index and the merged lists depend on what is stored at that moment.
 */
import { InvalidSecretError } from '../errors';
import { type DerivedAccount, deriveAccounts } from '../keys/deriveAccounts';
import type { SecretStore, WalletCrypto } from '../ports';
import { WalletType } from '../WalletType';
import { type AccountChoice, BaseWallet } from './BaseWallet';
import type { KitAccount, StoredWallet } from './WalletState';

/** Depends on the phrase alone, because backups are found by this id after a new install. */
export const toSeedWalletId = (firstAddress: string): string => `${firstAddress}-seed_phrase`;

/**
 * Undoes `toSeedWalletId`: `0xab-seed_phrase` gives `0xab`. An id without the suffix comes back
 * unchanged.
 */
export const toFirstAddress = (seedWalletId: string): string =>
  seedWalletId.replace('-seed_phrase', '');

/** Throws if a chosen address isn't the one that the phrase has at its index. */
export function requireDerivedAddresses(choices: AccountChoice[], derived: DerivedAccount[]): void {
  // Compares by position, so `derived` must have the order of `choices`. A choice without a
  // derived account counts as a mismatch.
  const mismatch = choices.find(
    ({ address }, at) => address.toLowerCase() !== derived[at]?.address,
  );
  if (mismatch) {
    throw new InvalidSecretError(`${mismatch.address} is not account ${mismatch.index}`);
  }
}

/** Accounts that are derived from one recovery phrase. */
export class SeedWallet extends BaseWallet {
  readonly #crypto: WalletCrypto;

  constructor(crypto: WalletCrypto, id: string, store: SecretStore) {
    super(id, WalletType.SEED_PHRASE, store);
    this.#crypto = crypto;
  }

  /**
   * Needs an attached vault. Phrase, accounts and keys go into a single write, so the store never
   * holds keys without their phrase.
   */
  async create(phrase: string, accounts: DerivedAccount[]): Promise<void> {
    await this.write({ phrase: await this.vault.seal(phrase), ...(await this.#sealAll(accounts)) });
  }

  async getSeed(): Promise<string> {
    if (!this.stored.phrase) throw new InvalidSecretError('This wallet holds no recovery phrase');
    return this.vault.unseal(this.stored.phrase);
  }

  /** Derives the account at an index without adding it. */
  async generateAccountByIndex(index: number): Promise<KitAccount> {
    const { address, hdPath } = await this.#derive(index);
    return this.toAccount(index, address, hdPath);
  }

  /** Adds the account at an index. Returns `undefined` if the wallet already has it. */
  createNewAccountByIndex(index: number): Promise<KitAccount | undefined> {
    return this.inTurn(() => this.#add(index));
  }

  createNewAccount(): Promise<KitAccount | undefined> {
    return this.inTurn(() => {
      // Read inside the turn, so that two quick calls don't pick the same index. Gaps aren't
      // filled: 0 and 2 give 3, and an empty wallet starts at 0.
      const indexes = this.stored.accounts.map(account => account.index);
      return this.#add(Math.max(-1, ...indexes) + 1);
    });
  }

  protected override async completeAccounts(
    choices: AccountChoice[],
  ): Promise<Partial<StoredWallet>> {
    const indexes = choices.map(({ index }) => index);
    const derived = await deriveAccounts(this.#crypto, await this.getSeed(), indexes);
    requireDerivedAddresses(choices, derived);
    // Takes path and key from the derivation, not from the choices. The result replaces both
    // lists, so accounts that weren't chosen lose their stored keys, which the phrase can derive
    // again.
    return this.#sealAll(derived);
  }

  /**
   * Call this only within `inTurn`: it awaits between reading the lists and writing them back, and
   * would overwrite a change made meanwhile.
   */
  async #add(index: number): Promise<KitAccount | undefined> {
    const { accounts, keys } = this.stored;
    if (accounts.some(account => account.index === index)) return undefined;
    const added = await this.#sealAll([await this.#derive(index)]);
    await this.write({
      accounts: [...accounts, ...added.accounts],
      keys: { ...keys, ...added.keys },
    });
    return added.accounts[0];
  }

  async #derive(index: number): Promise<DerivedAccount> {
    const [account] = await deriveAccounts(this.#crypto, await this.getSeed(), [index]);
    if (!account) throw new InvalidSecretError(`There is no account ${index}`);
    return account;
  }

  /**
   * Stores nothing itself. If sealing one key fails, the whole call rejects before its callers
   * write.
   */
  async #sealAll(derived: DerivedAccount[]): Promise<Pick<StoredWallet, 'accounts' | 'keys'>> {
    const sealed = await Promise.all(
      derived.map(
        async ({ address, privateKey }) => [address, await this.vault.seal(privateKey)] as const,
      ),
    );
    return {
      accounts: derived.map(({ index, address, hdPath }) => this.toAccount(index, address, hdPath)),
      keys: Object.fromEntries(sealed),
    };
  }
}
