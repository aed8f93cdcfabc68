/*
 * Keeps addresses as numbered accounts, in the same stored form as other wallets but without keys.
 * Changes replace the whole list of accounts.
 */
import type { SecretStore } from '../ports';
import { WalletType } from '../WalletType';
import { type AccountChoice, BaseWallet } from './BaseWallet';
import type { StoredWallet } from './WalletState';

/** Holds all watch-only addresses in one wallet. It has no secrets. */
export class AddressWallet extends BaseWallet {
  constructor(id: string, store: SecretStore) {
    super(id, WalletType.ADDRESS, store);
  }

  async addAddress(address: string): Promise<void> {
    await this.inTurn(() => {
      const { accounts } = this.stored;
      // The -1 makes the first index 0. After indexes 0 and 2 comes 3: gaps aren't filled.
      const index = Math.max(-1, ...accounts.map(account => account.index)) + 1;
      return this.write({ accounts: [...accounts, this.toAccount(index, address)] });
    });
  }

  /**
   * With no secret to return, this gives the stored addresses, separated by spaces.
   */
  async getSeed(): Promise<string> {
    return this.stored.accounts.map(({ address }) => address).join(' ');
  }

  protected override async completeAccounts(
    choices: AccountChoice[],
  ): Promise<Partial<StoredWallet>> {
    return {
      accounts: choices.map(({ index, address }) => this.toAccount(index, address.toLowerCase())),
    };
  }
}
