import { providerManager } from 'app/chains/providers/providerManager';
import { type Provider, Transaction } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MpcWallet, type WalletModule } from 'kits/wallet';
import { DefaultSigner } from 'kits/wallet/signing';

/** Where transactions without a fee go, by chain id. */
export type FreeGasUrls = Record<number, string | undefined>;

/** Signs with a key that is whole only for the moment: each signature takes one request to the service. */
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

  /** One without a fee goes to the endpoint that takes it, if its chain has one. */
  override findOwnWay(signed: string): ChainProvider | undefined {
    const { chainId, gasPrice, maxFeePerGas } = Transaction.from(signed);
    const rpcUrl = this.#freeGasUrls[Number(chainId)];
    if (!rpcUrl || (maxFeePerGas ?? gasPrice)) return undefined;
    return providerManager.getProviderOf({ chainId: Number(chainId), rpcUrl });
  }
}
