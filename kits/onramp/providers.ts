import { z } from 'zod';
import { BuyPageProvider, type BuyPageSetup, type Order } from './BuyPageProvider';
import { fetchFromServer } from './fetchFromServer';

/** The sellers' names of the networks. */
const NETWORKS: Readonly<Record<number, string | undefined>> = {
  1: 'ethereum',
  56: 'bsc',
  137: 'polygon',
  2020: 'kestrel',
  8453: 'base',
  42161: 'arbitrum',
};

const requireNetwork = (chainId: number): string => {
  const network = NETWORKS[chainId];
  if (!network) throw new Error(`Nobody delivers on chain ${chainId}`);
  return network;
};

const $signed = z.object({ signature: z.string() });

/**
 * MoonPay's page accepts only queries that the wallet's server has signed. Otherwise somebody could replace the
 * receiving address.
 */
export class MoonPayProvider extends BuyPageProvider {
  readonly #signUrl: string;

  constructor({ serverUrl, ...setup }: BuyPageSetup & { serverUrl: string }) {
    super(setup);
    this.#signUrl = `${serverUrl}/moonpay/sign`;
  }

  protected describe({ fiatCode, tokenSymbol, fiatAmount, address, theme, email, chainId }: Order) {
    return {
      apiKey: this.apiKey,
      currencyCode: `${tokenSymbol}_${requireNetwork(chainId)}`.toLowerCase(),
      baseCurrencyCode: fiatCode,
      baseCurrencyAmount: fiatAmount,
      walletAddress: address,
      theme,
      email,
    };
  }

  protected override async complete(query: string): Promise<string> {
    const answer = await fetchFromServer(this.#signUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ query }),
    });
    const { signature } = $signed.parse(answer);
    return `${query}&signature=${encodeURIComponent(signature)}`;
  }
}

export class RampNetworkProvider extends BuyPageProvider {
  protected describe({ fiatCode, tokenSymbol, fiatAmount, address, email, chainId }: Order) {
    return {
      hostApiKey: this.apiKey,
      swapAsset: `${requireNetwork(chainId)}_${tokenSymbol}`.toUpperCase(),
      fiatCurrency: fiatCode.toUpperCase(),
      fiatValue: fiatAmount,
      userAddress: address,
      userEmailAddress: email,
    };
  }
}

export class OnmetaProvider extends BuyPageProvider {
  protected describe({ fiatCode, tokenSymbol, fiatAmount, address, email, chainId }: Order) {
    return {
      apiKey: this.apiKey,
      tokenSymbol: tokenSymbol.toUpperCase(),
      chainId,
      fiatType: fiatCode,
      fiatAmount,
      walletAddress: address,
      userEmail: email,
    };
  }
}

export class TransakProvider extends BuyPageProvider {
  protected describe({ fiatCode, tokenSymbol, fiatAmount, address, theme, email, chainId }: Order) {
    return {
      apiKey: this.apiKey,
      cryptoCurrencyCode: tokenSymbol.toUpperCase(),
      network: requireNetwork(chainId),
      fiatCurrency: fiatCode.toUpperCase(),
      fiatAmount,
      walletAddress: address,
      colorMode: theme.toUpperCase(),
      email,
    };
  }
}
