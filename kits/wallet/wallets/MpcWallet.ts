import { WrongPasswordError } from '../../ziveder/errors';
import { buildAccessToken, type ZivederClient } from '../../ziveder/ZivederClient';
import { LockedError } from '../errors';
import type { SecretStore } from '../ports';
import { WalletType } from '../WalletType';
import { type AccountChoice, BaseWallet } from './BaseWallet';
import type { KitAccount, StoredWallet, WalletState } from './WalletState';

/** The account's sign-in at the Ziveder service. Its tokens authorize the wallet's requests. */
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
  /** This device's key share. */
  keystore: string;
  /** The Ziveder service may be deleting the account. The app tries to cancel this as long as the wallet exists. */
  isDeletionOpen?: boolean;
  /** No backup has been confirmed yet. `undefined` in records of earlier versions. */
  isBackupMissing?: boolean;
}

type MpcWalletState = WalletState & MpcSecrets;

const NO_AUTH: MpcAuth = { userId: '', accessToken: '', refreshToken: '', email: '' };
const NO_SECRETS: MpcSecrets = { auth: NO_AUTH, masterPassword: '', keystore: '' };

const RETRY_PAUSE_MS = 500;

/** The wallet exists, but maybe without a backup of its key share. */
export class BackupFailedError extends Error {
  readonly code = 'BACKUP_FAILED';

  constructor(options?: ErrorOptions) {
    super('The key share of this device could not be backed up', options);
  }
}

/**
 * The Ziveder service has another wallet for this account, which was backed up first. The next sign-in would open that
 * wallet.
 */
export class OtherWalletError extends Error {
  constructor() {
    super('The service leads this sign-in to another wallet');
  }
}

/**
 * A wallet with one account, whose key is split into two key shares: one on this device, one at the Ziveder service.
 * Its secrets are stored encrypted, but stay in memory while the wallets are unlocked, because `getState` returns them
 * synchronously.
 */
export class MpcWallet extends BaseWallet {
  readonly #client: ZivederClient;
  #secrets: MpcSecrets;

  /**
   * Pass `auth` for a new wallet, which replaces `id` once it has a key. A stored wallet reads its sign-in from the
   * store.
   */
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

  /** This device's key share, which is useless alone. */
  async getSeed(): Promise<string> {
    return this.#requireKeystore();
  }

  /** Creates a new key, which isn't backed up yet. */
  async generateKey(masterPassword: string): Promise<KitAccount> {
    return this.createFromShare(await this.#client.keygenNew(this.#token), masterPassword);
  }

  /** Sets the wallet up with this device's key share, either new or from a backup. */
  async createFromShare(keystore: string, masterPassword: string): Promise<KitAccount> {
    const address = await this.#client.getAddressFromKey(keystore);
    this.#secrets = { ...this.#secrets, keystore, masterPassword };
    this.hold({ walletId: `${address}-mpc` });
    const account = this.toAccount(0, address);
    this.hold({ accounts: [account] });
    return account;
  }

  /** The whole private key, for one signature. Don't keep it. */
  async joinKey(): Promise<string> {
    return this.#client.getPrivateKey(this.#requireKeystore(), this.#token);
  }

  /** Rejects with a `BackupFailedError`. The backup may exist nevertheless, if only the response got lost. */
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
   * Whether a sign-in on another device will find this wallet. `false` if the request fails. Rejects with an
   * `OtherWalletError` if the Ziveder service has another wallet for the account.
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
   * Creates new key shares and backs up this device's share under the new password. Other devices can't sign any more
   * until they get the new share. The former share and password stay in use here until the new share is backed up.
   */
  async changePassword(former: string, masterPassword: string, tries = 1): Promise<void> {
    const isRight = former.normalize('NFKC') === this.#secrets.masterPassword.normalize('NFKC');
    if (!isRight) throw new WrongPasswordError();
    const keystore = await this.#client.keyRefresh(this.#requireKeystore(), this.#token);
    await this.#backUp(keystore, masterPassword, tries);
    await this.updateState({ keystore, masterPassword }, { persist: true });
    // Invalidates the former key shares now. If it fails, the next signature does so.
    await this.joinKey().catch(() => undefined);
  }

  /** The encrypted backup, as the service stores it. `undefined` if there is none. */
  getShareFromServer(): Promise<string | undefined>;
  /**
   * This device's key share if it matches the backup. `undefined` without a backup; rejects if the share was replaced.
   */
  getShareFromServer(isOpened: true): Promise<string | undefined>;
  async getShareFromServer(isOpened = false): Promise<string | undefined> {
    if (!isOpened) return this.#client.getBackup(60, undefined, this.#token);
    const keystore = this.#requireKeystore();
    return (await this.#client.isBackedUp(keystore, this.#token)) ? keystore : undefined;
  }

  /**
   * Replaces the given secrets. Rejects if `keystore` is a key share of another wallet. Ignores `accounts`: the
   * wallet's only account depends on its key.
   */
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
      throw new Error('This key share belongs to another wallet');
    }
  }

  async #store(secrets: MpcSecrets): Promise<void> {
    await this.write({ share: await this.vault.seal(JSON.stringify(secrets)) });
  }

  get #token(): string {
    return buildAccessToken(this.#secrets.auth.accessToken);
  }

  /** Throws if the wallets were locked since: that clears this object's secrets. */
  #requireKeystore(): string {
    if (!this.#secrets.keystore) throw new LockedError();
    return this.#secrets.keystore;
  }
}
