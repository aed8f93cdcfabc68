/*
 * Seals each imported private key separately and keeps it under its address, beside an account
 * that has no derivation path. Adding a key writes the account and its key together, and the seed
 * is all the keys, unsealed and joined.
 */
import type { KeyPair } from '../keys/privateKey';
import type { SecretStore } from '../ports';
import { WalletType } from '../WalletType';
import { type AccountChoice, BaseWallet } from './BaseWallet';
import type { StoredWallet } from './WalletState';

/** Holds all imported private keys in one wallet. */
export class PkWallet extends BaseWallet {
  constructor(id: string, store: SecretStore) {
    super(id, WalletType.PRIVATE_KEY, store);
  }

  async addKey({ address, privateKey }: KeyPair): Promise<void> {
    const key = await this.vault.seal(privateKey);
    await this.inTurn(() => {
      const { accounts, keys } = this.stored;
      // One above the highest index, so gaps stay open: 0 and 2 give 3. The -1 makes the first
      // index 0.
      const index = Math.max(-1, ...accounts.map(account => account.index)) + 1;
      return this.write({
        accounts: [...accounts, this.toAccount(index, address)],
        keys: { ...keys, [address]: key },
      });
    });
  }

  /** All private keys, in the order of the accounts, separated by spaces. */
  async getSeed(): Promise<string> {
    const { accounts } = this.stored;
    const keys = accounts.map(({ address }) => this.vault.unseal(this.requireKey(address)));
    return (await Promise.all(keys)).join(' ');
  }

  protected override async completeAccounts(
    choices: AccountChoice[],
  ): Promise<Partial<StoredWallet>> {
    const accounts = choices.map(({ index, address }) =>
      this.toAccount(index, address.toLowerCase()),
    );
    // Throws if an address has no stored key. Keys of accounts that weren't chosen are left out,
    // so they leave the wallet too.
    const keys = accounts.map(({ address }) => [address, this.requireKey(address)] as const);
    return { accounts, keys: Object.fromEntries(keys) };
  }
}
