import type { ChainConfig } from 'app/chains/ChainConfig';
import { locationApi } from 'app/core/api/locationApi';
import { store } from 'app/core/store/access';
import {
  type DepositAsset,
  findNetworkBySymbol,
  type Offer,
  populateSupportedTokens,
} from '../rules/depositAssets';
import { binancePay } from './BinancePay';
import { depositsApi } from './depositsApi';

/** Gives what a shop sells on some networks. An empty list says that it is out of service. */
export type LoadAssets = (chains: readonly ChainConfig[]) => Promise<DepositAsset[]>;

const ONCE = { subscribe: false, forceRefetch: true };

/** The exchange's own names for the tokens are those that it understands. */
export const loadBinanceAssets: LoadAssets = async chains => {
  const tokens = await binancePay.getSupportedTokens();
  return findAssets(
    tokens.flatMap(({ coin, network, contractAddress }) => {
      const chain = findNetworkBySymbol(network, chains);
      return chain ? [{ symbol: coin, chain, address: contractAddress }] : [];
    }),
  );
};

export const loadCoinbaseAssets: LoadAssets = async chains => {
  const { getLocation } = locationApi.endpoints;
  const { country } = await store.dispatch(getLocation.initiate(undefined, ONCE)).unwrap();
  if (!country) return [];
  const { getCoinbaseBuyOptions } = depositsApi.endpoints;
  // Other countries' lists lack what their people can have sent.
  const question = getCoinbaseBuyOptions.initiate({ country: 'US' }, ONCE);
  const { purchase_currencies } = await store.dispatch(question).unwrap();
  return findAssets(
    purchase_currencies.flatMap(({ symbol, networks }) =>
      networks.flatMap(({ chain_id, contract_address }) => {
        const chain = chains.find(({ chainId }) => String(chainId) === chain_id);
        return chain ? [{ symbol, chain, address: contract_address.toLowerCase() }] : [];
      }),
    ),
  );
};

/** Looks up what the offered contracts are. */
async function findAssets(offers: Offer[]): Promise<DepositAsset[]> {
  const contract_addresses = offers
    .filter(({ address }) => address)
    .map(({ address, chain }) => ({ address, chain_name: chain.chainName }));
  const { searchTokenByMultiContract } = depositsApi.endpoints;
  const search = searchTokenByMultiContract.initiate({ contract_addresses }, ONCE);
  return populateSupportedTokens(offers, await store.dispatch(search).unwrap());
}
