import { createQueue } from '../createQueue';
import type { TypedData } from '../wallet/signing/typedData';
import type { Access } from './Access';
import type { ClientMetadata } from './ActionQueue';
import type { Approvals } from './Approvals';
import { isPage, type RequestOptions } from './caller';
import { invalidParams, unauthorized, unsupportedMethod } from './RpcError';
import { type ReadableMessage, readMessage } from './readMessage';
import { readAddress, readTransaction, toRecord } from './readParams';
import { type DeclaredData, isOrderToSigner, readTypedData } from './readTypedData';
import { ActionType, RPC_METHODS } from './vocabulary';

interface DappSigner {
  signMessage(message: string | Uint8Array): Promise<string>;
  signTypedDataV4(data: TypedData): Promise<string>;
}

/** The wallet's functions for signing and sending. */
export interface Keys<Metadata extends ClientMetadata> {
  /** Whether the wallet can sign for the account. Works while the wallet is locked, too. */
  canSign(address: string): boolean;
  /** `undefined` if the account can't sign. */
  getSigner(address: string): Promise<DappSigner | undefined>;
  /** Signs and sends exactly this request, and returns the transaction's hash. */
  sendTransaction(request: unknown, metadata: Metadata): Promise<string>;
}

/** Handles requests for signatures and transactions. */
export class Signing<Metadata extends ClientMetadata> {
  readonly #access: Access;
  readonly #approvals: Approvals<Metadata>;
  readonly #keys: Keys<Metadata>;
  readonly #senders = new Map<string, ReturnType<typeof createQueue>>();

  constructor(access: Access, approvals: Approvals<Metadata>, keys: Keys<Metadata>) {
    this.#access = access;
    this.#approvals = approvals;
    this.#keys = keys;
  }

  async signMessage(from: unknown, message: unknown, options: RequestOptions<Metadata>) {
    const address = readAddress(from);
    // Must come first: reading a message of millions of characters takes long, and only connected dApps may cause that.
    this.#access.requireAccount(address, options);
    const readable = readMessage(message);
    return this.#sign(ActionType.SIGN_MESSAGE, address, readable, options, signer =>
      signer.signMessage(readable.signed),
    );
  }

  async signTypedData(from: unknown, data: unknown, options: RequestOptions<Metadata>) {
    const address = readAddress(from);
    this.#access.requireAccount(address, options);
    const readable = await readTypedData(data, options.chainId);
    if (isOrderToSigner(readable.declared, address)) {
      throw invalidParams('The message is an order to the account itself');
    }
    return this.#sign(ActionType.SIGN_TYPED_DATA, address, readable, options, signer =>
      signer.signTypedDataV4(readable.signed),
    );
  }

  /** Sends one transaction at a time per account, so that each sheet shows the nonce that its transaction will have. */
  async sendTransaction(request: unknown, options: RequestOptions<Metadata>): Promise<string> {
    const active = this.#access.findSession(options)?.accounts[0];
    const txRequest = readTransaction(request, options.chainId, active);
    const { from } = txRequest;
    const right = () => this.#access.requireAccount(from, options);
    right();
    const inTurn = this.#senders.get(from) ?? createQueue();
    this.#senders.set(from, inTurn);
    return this.#approvals.inTurn(options, () =>
      inTurn(async () => {
        right();
        this.#requireKey(from);
        const approved = await this.#approvals.ask(
          ActionType.SIGN_TRANSACTION,
          { txRequest },
          options,
          right,
        );
        await options.beforeSending?.();
        this.#access.requireAccountStill(from, options);
        const { txRequest: shown } = approved as { txRequest: unknown };
        return this.#keys.sendTransaction(shown, options.clientMetadata);
      }),
    );
  }

  /**
   * Connects and signs in with one prompt. Only for WalletConnect peers, whose session is created from the response.
   */
  async authenticate(request: unknown, options: RequestOptions<Metadata>) {
    if (isPage(options)) throw unsupportedMethod(RPC_METHODS.AUTHENTICATE);
    const payload = toRecord(request);
    return this.#approvals.inTurn(options, async () => {
      const agreed = await this.#approvals.ask(ActionType.AUTHENTICATE, payload, options);
      const { account, message } = agreed as { account: string; message: string };
      const signer = await this.#requireSigner(account);
      return { signature: await signer.signMessage(message), account };
    });
  }

  async #sign(
    type: ActionType,
    address: string,
    { text, original, declared }: ReadableMessage<unknown> & { declared?: DeclaredData },
    options: RequestOptions<Metadata>,
    sign: (signer: DappSigner) => Promise<string>,
  ): Promise<string> {
    const right = () => this.#access.requireAccount(address, options);
    right();
    return this.#approvals.inTurn(options, async () => {
      right();
      this.#requireKey(address);
      const { chainId } = options;
      const payload = { message: text, address, original, declared, chainId };
      await this.#approvals.ask(type, payload, options, right);
      const signer = await this.#requireSigner(address);
      this.#access.requireAccountStill(address, options);
      return sign(signer);
    });
  }

  /** Throws for a watch-only account, before the user is asked to sign with it. */
  #requireKey(address: string): void {
    if (!this.#keys.canSign(address.toLowerCase())) throw unauthorized();
  }

  async #requireSigner(address: string): Promise<DappSigner> {
    const signer = await this.#keys.getSigner(address.toLowerCase());
    if (!signer) throw unauthorized();
    return signer;
  }
}
