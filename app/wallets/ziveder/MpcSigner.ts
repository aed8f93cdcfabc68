import { providerManager } from 'app/chains/providers/providerManager';
import { type Provider, Transaction } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MpcWallet, type WalletModule } from 'kits/wallet';
import { DefaultSigner } from 'kits/wallet/signing';

/** Endpoints for transactions without a fee, by chain ID. */
export type FreeGasUrls = Record<number, string | undefined>;

/**
 * Signs with the key of a Ziveder wallet. The key exists only during the signature: each time, this device's key
 * share is joined with the one fetched from the Ziveder service.
 */
export class MpcSigner extends DefaultSigner {
  readonly #connect: (provider: Provider | null) => MpcSigner;
  readonly #freeGasUrls: FreeGasUrls;

  constructor(
    freeGasUrls: FreeGasUrls,
    address: string,
    wallets: Pick<WalletModule, 'getWalletByAddress'>,
    provider?: Provider | null,
  ) {
    const joinKey = async () => {
      const held = await wallets.getWalletByAddress(address);
      const wallet = held.find(candidate => candidate instanceof MpcWallet);
      return wallet && { privateKey: await wallet.joinKey() };
    };
    super(address, { getAccountByAddress: joinKey }, provider);
    this.#connect = way => new MpcSigner(freeGasUrls, address, wallets, way);
    this.#freeGasUrls = freeGasUrls;
  }

  override connect(provider: Provider | null): MpcSigner {
    return this.#connect(provider);
  }

  /**
   * Returns the endpoint for transactions without a fee, if this transaction has no fee and its chain has such an
   * endpoint.
   */
  override findBroadcastProvider(signed: string): ChainProvider | undefined {
    const { chainId, gasPrice, maxFeePerGas } = Transaction.from(signed);
    const rpcUrl = this.#freeGasUrls[Number(chainId)];
    if (!rpcUrl || (maxFeePerGas ?? gasPrice)) return undefined;
    return providerManager.getProviderOf({ chainId: Number(chainId), rpcUrl });
  }
}
