import {
  AbstractSigner,
  copyRequest,
  getAddress,
  hashMessage,
  type Provider,
  resolveAddress,
  type Signature,
  SigningKey,
  Transaction,
  type TransactionLike,
  type TransactionRequest,
  type TypedDataDomain,
  TypedDataEncoder,
  type TypedDataField,
} from 'ethers';
import type { ChainProvider } from '../../chains';
import { LockedError } from '../errors';
import { hashTypedData, type TypedData } from './typedData';

/** The source of the private keys, such as a `WalletModule`. */
interface Keys {
  getAccountByAddress(address: string): Promise<{ privateKey: string } | undefined>;
}

/** Signs on this device. It reads the private key for each signature and doesn't keep it. */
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

  /**
   * Keeps a transaction with a `gasPrice` as it is. On an EIP-1559 chain, ethers would turn it into a type 2
   * transaction, which isn't what the user was shown.
   */
  override async populateTransaction(
    request: TransactionRequest,
  ): Promise<TransactionLike<string>> {
    if (request.gasPrice == null) return super.populateTransaction(request);
    const filled = await this.populateCall(request);
    const { chainId } = await requireProvider(this.provider).getNetwork();
    if (filled.chainId != null && BigInt(filled.chainId) !== chainId) {
      throw new Error('The transaction is for another chain');
    }
    return {
      ...filled,
      type: filled.type ?? (filled.accessList ? 1 : 0),
      chainId,
      nonce: filled.nonce ?? (await this.getNonce('pending')),
      gasLimit: filled.gasLimit ?? (await this.estimateGas(request)),
    };
  }

  override async signTransaction(request: TransactionRequest): Promise<string> {
    // `request` may be a `Transaction`, whose fields are getters: a spread would miss them.
    const { to, from, ...fields } = copyRequest(request);
    const sender = from ? await resolveAddress(from, this) : this.#address;
    if (sender.toLowerCase() !== this.#address) {
      throw new Error(`${this.#address} can't sign for ${sender}`);
    }
    const transaction = Transaction.from({
      ...fields,
      to: to ? await resolveAddress(to, this) : null,
    } as TransactionLike<string>);
    // Without a chain id, the signature would be valid on every chain.
    if (transaction.chainId === 0n) throw new Error('The transaction has no chain id');
    transaction.signature = await this.#sign(transaction.unsignedHash);
    return transaction.serialized;
  }

  /** The node that has to broadcast a signed transaction. `undefined` for the chain's usual node. */
  findBroadcastProvider(_signed: string): ChainProvider | undefined {
    return undefined;
  }

  override async signMessage(message: string | Uint8Array): Promise<string> {
    return (await this.#sign(hashMessage(message))).serialized;
  }

  override async signTypedData(
    domain: TypedDataDomain,
    types: Record<string, TypedDataField[]>,
    value: Record<string, unknown>,
  ): Promise<string> {
    return (await this.#sign(TypedDataEncoder.hash(domain, types, value))).serialized;
  }

  /** Signs the typed data of an "eth_signTypedData_v4" request, given as an object or as JSON text. */
  async signTypedDataV4(data: TypedData | string): Promise<string> {
    const digest = hashTypedData(typeof data === 'string' ? JSON.parse(data) : data);
    return (await this.#sign(digest)).serialized;
  }

  async #sign(digest: string): Promise<Signature> {
    const account = await this.#keys.getAccountByAddress(this.#address);
    if (!account) throw new LockedError();
    return new SigningKey(account.privateKey).sign(digest);
  }
}

function requireProvider(provider: Provider | null): Provider {
  if (!provider) throw new Error('The signer has no provider');
  return provider;
}
