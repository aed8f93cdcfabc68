import { WrongPasswordError } from '../../ziveder/errors';
import { buildAccessToken, type ZivederClient } from '../../ziveder/ZivederClient';
import { LockedError } from '../errors';
import type { SecretStore } from '../ports';
import { WalletType } from '../WalletType';
import { type AccountChoice, BaseWallet } from './BaseWallet';
import type { KitAccount, StoredWallet, WalletState } from './WalletState';

/** The sign-in that a wallet's requests go out with. */
export interface MpcAuth {
  userId: string;
  accessToken: string;
  refreshToken: string;
  email: string;
}

interface MpcSecrets {
  auth: MpcAuth;
  /** The recovery password. */
  masterPassword: string;
  /** This device's half of the key. */
  keystore: string;
  /** The service may be deleting the account, though the wallet is here. */
  isDeletionOpen?: boolean;
  /** Nobody has confirmed a backup yet. Records of earlier versions don't tell. */
  isBackupMissing?: boolean;
}

type MpcWalletState = WalletState & MpcSecrets;

const NO_AUTH: MpcAuth = { userId: '', accessToken: '', refreshToken: '', email: '' };
const NO_SECRETS: MpcSecrets = { auth: NO_AUTH, masterPassword: '', keystore: '' };

const RETRY_PAUSE_MS = 500;

/** The wallet is there, but its backup may not be. */
export class BackupFailedError extends Error {
  readonly code = 'BACKUP_FAILED';

  constructor(options?: ErrorOptions) {
    super('The half of this device could not be backed up', options);
  }
}

/** The account's next sign-in would lead to another wallet, which was backed up first. */
export class OtherWalletError extends Error {
  constructor() {
    super('The service leads this sign-in to another wallet');
  }
}

/**
 * One account whose key lies in two halves, here and at the Ziveder service. Its secrets are stored
 * enciphered, like phrases, but lie in memory while the wallets are unlocked: `getState` tells them at once.
 */
export class MpcWallet extends BaseWallet {
  readonly #client: ZivederClient;
  #secrets: MpcSecrets;

  /** A new wallet gets its own id with its key; a stored one finds its sign-in in the store. */
  constructor(id: string, store: SecretStore, client: ZivederClient, auth = NO_AUTH) {
    super(id, WalletType.MPC, store);
    this.#client = client;
    this.#secrets = { ...NO_SECRETS, auth };
  }

  override async open(): Promise<void> {
    const { share } = this.stored;
    if (share) this.#secrets = JSON.parse(await this.vault.unseal(share));
  }

  override detach(): void {
    super.detach();
    this.#secrets = NO_SECRETS;
  }

  override getState(): MpcWalletState {
    return { ...super.getState(), ...this.#secrets };
  }

  /** This device's half, which is worth nothing alone. */
  async getSeed(): Promise<string> {
    return this.#requireKeystore();
  }

  /** Makes a new key. It isn't backed up yet. */
  async generateKey(masterPassword: string): Promise<KitAccount> {
    return this.createFromShare(await this.#client.keygenNew(this.#token), masterPassword);
  }

  /** Takes over the half that the recovery password has opened. */
  async createFromShare(keystore: string, masterPassword: string): Promise<KitAccount> {
    const address = await this.#client.getAddressFromKey(keystore);
    this.#secrets = { ...this.#secrets, keystore, masterPassword };
    this.hold({ walletId: `${address}-mpc` });
    const account = this.toAccount(0, address);
    this.hold({ accounts: [account] });
    return account;
  }

  /** The whole key, for one signature: to be forgotten at once. */
  async joinKey(): Promise<string> {
    return this.#client.getPrivateKey(this.#requireKeystore(), this.#token);
  }

  /** Rejects with a `BackupFailedError`; the backup may be there nevertheless, when the answer got lost. */
  backupShareToServer(): Promise<void> {
    return this.backupShareToServerWithRetry(1);
  }

  async backupShareToServerWithRetry(tries: number): Promise<void> {
    await this.#backUp(this.#requireKeystore(), this.#secrets.masterPassword, tries);
  }

  async #backUp(keystore: string, masterPassword: string, tries: number): Promise<void> {
    for (let left = tries - 1; ; left -= 1) {
      try {
        return await this.#client.createBackup(keystore, masterPassword, this.#token);
      } catch (cause) {
        if (left <= 0) throw new BackupFailedError({ cause });
        await new Promise(resolve => setTimeout(resolve, RETRY_PAUSE_MS));
      }
    }
  }

  /**
   * Whether the next device will find this wallet. It rejects with an `OtherWalletError` when the service names
   * another one. Silence is no yes.
   */
  async syncUserInfo(): Promise<boolean> {
    const address: unknown = await this.#client
      .getCurrentUser(30, this.#token)
      .then(user => JSON.parse(user).address)
      .catch(() => undefined);
    if (typeof address !== 'string') return false;
    if (address.toLowerCase() !== this.stored.accounts[0]?.address) throw new OtherWalletError();
    return true;
  }

  /**
   * Makes new halves and backs this device's up under the new password. The other devices are shut out. Until
   * this resolves, the former half and password stay in force here.
   */
  async changePassword(former: string, masterPassword: string, tries = 1): Promise<void> {
    const isRight = former.normalize('NFKC') === this.#secrets.masterPassword.normalize('NFKC');
    if (!isRight) throw new WrongPasswordError();
    const keystore = await this.#client.keyRefresh(this.#requireKeystore(), this.#token);
    await this.#backUp(keystore, masterPassword, tries);
    await this.updateState({ keystore, masterPassword }, { persist: true });
    // Ends the former halves now; else the next signature does.
    await this.joinKey().catch(() => undefined);
  }

  /** The backup as the service keeps it, or nothing. */
  getShareFromServer(): Promise<string | undefined>;
  /** This device's half if it is still the one that is backed up; nothing without a backup. */
  getShareFromServer(isOpened: true): Promise<string | undefined>;
  async getShareFromServer(isOpened = false): Promise<string | undefined> {
    if (!isOpened) return this.#client.getBackup(60, undefined, this.#token);
    const keystore = this.#requireKeystore();
    return (await this.#client.isBackedUp(keystore, this.#token)) ? keystore : undefined;
  }

  /** Replaces secrets. The account follows from the key and stays: a half of another key is refused. */
  override updateState(
    { accounts: _, ...change }: Partial<MpcSecrets> & { accounts?: AccountChoice[] },
    { persist = false } = {},
  ): Promise<void> {
    return this.inTurn(async () => {
      if (change.keystore) await this.#requireOwn(change.keystore);
      const secrets = { ...this.#secrets, ...change };
      if (persist) await this.#store(secrets);
      this.#secrets = secrets;
    });
  }

  override persistState(): Promise<void> {
    return this.inTurn(() => this.#store(this.#secrets));
  }

  protected override async completeAccounts(): Promise<Partial<StoredWallet>> {
    return {};
  }

  async #requireOwn(keystore: string): Promise<void> {
    const address = await this.#client.getAddressFromKey(keystore);
    if (address !== this.stored.accounts[0]?.address) {
      throw new Error('This is half of the key of another wallet');
    }
  }

  async #store(secrets: MpcSecrets): Promise<void> {
    await this.write({ share: await this.vault.seal(JSON.stringify(secrets)) });
  }

  get #token(): string {
    return buildAccessToken(this.#secrets.auth.accessToken);
  }

  /** Missing from an object that outlived a lock. */
  #requireKeystore(): string {
    if (!this.#secrets.keystore) throw new LockedError();
    return this.#secrets.keystore;
  }
}
