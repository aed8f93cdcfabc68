import { getProvider } from 'app/chains/providers/getProvider';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { Sig } from 'app/chains/Sig';
import {
  getCurrentChainConfig,
  isCustomRPCEnabled,
  isKnownChain,
} from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import { waitAtMost } from 'kits/waitAtMost';
import { tokensApi } from '../tokensApi';
import { type BalanceItem, type FungibleToken, toFungibleToken } from './FungibleToken';
import type { StoredToken } from './listCustomTokens';

interface CustomReading {
  tokens: FungibleToken[];
  /** Names the custom network if it doesn't respond, in the server's format. */
  chainErrors?: { chain_id: number }[];
}

/**
 * Reads custom tokens, and the native coin of a custom network, from their chains. A balance that can't be read is
 * `undefined`.
 */
export async function readCustomTokens(
  owner: string,
  chainConfigIds: string[],
  stored: StoredToken[],
  patienceMs: number,
): Promise<CustomReading> {
  try {
    const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
    const shownIds = current ? [getChainConfigId(current)] : chainConfigIds;
    const tokens = stored.filter(({ configId }) => shownIds.includes(configId)).map(toItem);
    const [coin, silentIds] = await Promise.all([
      current?.isCustom ? readNativeCoin(owner, current.chainId, patienceMs) : undefined,
      readBalances(owner, tokens, patienceMs),
    ]);
    const isSilent = coin && (coin.raw_balance === undefined || silentIds.includes(coin.chain_id));
    return {
      tokens: [...(coin ? [coin] : []), ...tokens].map(item =>
        toFungibleToken(item, Sig.craft(item.chain_id, item.token_address)),
      ),
      chainErrors: isSilent ? [{ chain_id: coin.chain_id }] : undefined,
    };
  } catch (error) {
    Log.error('fetchCustomTokens() | e: ', error);
    return { tokens: [] };
  }
}

const toItem = (token: StoredToken): BalanceItem => ({
  chain_id: token.chainId,
  token_address: token.address,
  standard: 'erc20',
  decimals: token.decimals,
  name: token.name,
  symbol: token.symbol,
  logo_url: token.logoUrl,
  source: 'rpc',
  is_custom: true,
});

/**
 * Adds the balances to the tokens, with one multicall per hundred tokens of a chain. Returns the IDs of the chains that
 * don't respond.
 */
async function readBalances(
  owner: string,
  tokens: BalanceItem[],
  patienceMs: number,
): Promise<number[]> {
  if (tokens.length === 0) return [];
  // Imported only when needed: this loads the EVM library, and most people have no custom tokens.
  const { multicallBalance } = await import('./tokenContracts');
  const silentIds: number[] = [];
  const readChain = async (chainId: number) => {
    const onChain = tokens.filter(({ chain_id }) => chain_id === chainId);
    const addresses = onChain.map(({ token_address }) => token_address);
    const reading = multicallBalance(chainId, owner, addresses);
    const answers = await waitAtMost(patienceMs, reading);
    if (!answers) silentIds.push(chainId);
    for (const token of onChain) {
      const { balance, decimals } = answers?.[token.token_address] ?? {};
      token.raw_balance = balance ?? undefined;
      // The contract's decimals replace those that the user typed.
      token.decimals = decimals ?? token.decimals;
    }
  };
  await Promise.all([...new Set(tokens.map(({ chain_id }) => chain_id))].map(readChain));
  return silentIds;
}

/**
 * Reads the balance of the native coin from the chain, and its name, symbol and logo from the server. If the server
 * doesn't know the coin, `toFungibleToken` takes them from the network's config.
 */
async function readNativeCoin(
  owner: string,
  chainId: number,
  patienceMs: number,
): Promise<BalanceItem> {
  const address = NativeTokenAddress;
  const { initiate } = tokensApi.endpoints.searchTokenByAddress;
  // The server may know the coin of a custom network, too: the network may be just another URL for a well-known chain.
  const lookup = isKnownChain(chainId)
    ? initiate({ chainId, address }, { subscribe: false })
    : undefined;
  const [balance, answer] = await Promise.all([
    fetchNativeToken(chainId, owner),
    lookup && waitAtMost(patienceMs, store.dispatch(lookup)),
  ]);
  const known = answer?.data?.isNative ? answer.data : undefined;
  return {
    chain_id: chainId,
    token_address: address,
    standard: 'native',
    decimals: known?.decimals,
    name: known?.name,
    symbol: known?.symbol,
    logo_url: known?.logoUrl,
    is_custom: true,
    raw_balance: balance,
  };
}

/** The balance of the native coin in its smallest unit. `undefined` if the chain doesn't respond. */
async function fetchNativeToken(chainId: number, owner: string): Promise<string | undefined> {
  try {
    return String(await getProvider({ chainId }).getBalance(owner));
  } catch (error) {
    Log.error('fetchNativeTokenBalance() e: ', error);
    return undefined;
  }
}
