import {
  AbstractSigner,
  getAddress,
  type Provider,
  type TransactionRequest,
  type TypedDataDomain,
  type TypedDataField,
  Wallet,
} from 'ethers';
import { LockedError } from '../errors';
import type { WalletModule } from '../WalletModule';
import { hashTypedData, type TypedData } from './typedData';

type Keys = Pick<WalletModule, 'getAccountByAddress'>;

/** Signs with a key of this device, which it takes from the wallets for each signature anew. */
export class DefaultSigner extends AbstractSigner {
  readonly #address: string;
  readonly #keys: Keys;

  constructor(address: string, keys: Keys, provider?: Provider | null) {
    super(provider ?? null);
    this.#address = address.toLowerCase();
    this.#keys = keys;
  }

  override async getAddress(): Promise<string> {
    return getAddress(this.#address);
  }

  override connect(provider: Provider | null): DefaultSigner {
    return new DefaultSigner(this.#address, this.#keys, provider);
  }

  override async signTransaction(transaction: TransactionRequest): Promise<string> {
    return (await this.#takeWallet()).signTransaction(transaction);
  }

  override async signMessage(message: string | Uint8Array): Promise<string> {
    return (await this.#takeWallet()).signMessage(message);
  }

  override async signTypedData(
    domain: TypedDataDomain,
    types: Record<string, TypedDataField[]>,
    value: Record<string, unknown>,
  ): Promise<string> {
    return (await this.#takeWallet()).signTypedData(domain, types, value);
  }

  /** Signs typed data as "eth_signTypedData_v4" gives it, as a record or its JSON text. */
  async signTypedDataV4(data: TypedData | string): Promise<string> {
    const digest = hashTypedData(typeof data === 'string' ? JSON.parse(data) : data);
    return (await this.#takeWallet()).signingKey.sign(digest).serialized;
  }

  async #takeWallet(): Promise<Wallet> {
    const account = await this.#keys.getAccountByAddress(this.#address);
    if (!account) throw new LockedError();
    const wallet = new Wallet(account.privateKey);
    if (wallet.address.toLowerCase() !== this.#address) {
      throw new Error(`The stored key is not that of ${this.#address}`);
    }
    return wallet;
  }
}
