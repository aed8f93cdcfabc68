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

/** Loads what an exchange offers on the given networks. An empty list means that the exchange is out of service. */
export type LoadAssets = (chains: readonly ChainConfig[]) => Promise<DepositAsset[]>;

const ONCE = { subscribe: false, forceRefetch: true };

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
  // The US list in all countries: other lists lack assets that users there can still transfer from their account.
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

/** Adds the tokens' names and logos, which the server looks up by contract. */
async function findAssets(offers: Offer[]): Promise<DepositAsset[]> {
  const contract_addresses = offers
    .filter(({ address }) => address)
    .map(({ address, chain }) => ({ address, chain_name: chain.chainName }));
  const { searchTokenByMultiContract } = depositsApi.endpoints;
  const search = searchTokenByMultiContract.initiate({ contract_addresses }, ONCE);
  return populateSupportedTokens(offers, await store.dispatch(search).unwrap());
}
