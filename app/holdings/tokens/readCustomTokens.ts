import { getProvider } from 'app/chains/providers/getProvider';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { Sig } from 'app/chains/Sig';
import {
  getCurrentChainConfig,
  isCustomRPCEnabled,
  isKnownChain,
} from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import { timeOutAsync } from 'app/design-system/time/waiting';
import type { Patience } from '../holdingsQuery';
import { tokensApi } from '../tokensApi';
import { type BalanceItem, type FungibleToken, toFungibleToken } from './FungibleToken';
import type { StoredToken } from './listCustomTokens';

interface OwnReading {
  tokens: FungibleToken[];
  /** Names the owner's own network when it doesn't answer, as the server names others. */
  chainErrors?: { chain_id: number }[];
}

/**
 * What the owner added by hand, and the coin of the owner's own network, read from the chains. A
 * balance that can't be read is absent.
 */
export async function readCustomTokens(
  owner: string,
  chainConfigIds: string[],
  stored: StoredToken[],
  patience: Patience,
): Promise<OwnReading> {
  try {
    const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
    const shownIds = current ? [getChainConfigId(current)] : chainConfigIds;
    const tokens = stored.filter(({ configId }) => shownIds.includes(configId)).map(toItem);
    const [coin, silentIds] = await Promise.all([
      current?.isCustom ? readNativeCoin(owner, current.chainId, patience) : undefined,
      readBalances(owner, tokens, patience),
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
 * Adds the balances to the tokens: one question for every hundred of a chain. Gives the chains that don't
 * answer.
 */
async function readBalances(
  owner: string,
  tokens: BalanceItem[],
  patience: Patience,
): Promise<number[]> {
  if (tokens.length === 0) return [];
  // The EVM library comes with it: most people have no tokens of their own.
  const { multicallBalance } = await import('./tokenContracts');
  const silentIds: number[] = [];
  const readChain = async (chainId: number) => {
    const onChain = tokens.filter(({ chain_id }) => chain_id === chainId);
    const addresses = onChain.map(({ token_address }) => token_address);
    const reading = multicallBalance(chainId, owner, addresses);
    const answers = await timeOutAsync([reading], undefined, patience);
    if (!answers) silentIds.push(chainId);
    for (const token of onChain) {
      const { balance, decimals } = answers?.[token.token_address] ?? {};
      token.raw_balance = balance ?? undefined;
      // The contract knows them, whoever typed others.
      token.decimals = decimals ?? token.decimals;
    }
  };
  await Promise.all([...new Set(tokens.map(({ chain_id }) => chain_id))].map(readChain));
  return silentIds;
}

/** What the server doesn't know of the coin is what the user said about the network. */
async function readNativeCoin(
  owner: string,
  chainId: number,
  patience: Patience,
): Promise<BalanceItem> {
  const address = NativeTokenAddress;
  const { initiate } = tokensApi.endpoints.searchTokenByAddress;
  // The network may be the user's own way to a chain that everybody knows.
  const lookup = isKnownChain(chainId)
    ? initiate({ chainId, address }, { subscribe: false })
    : undefined;
  const [balance, answer] = await Promise.all([
    fetchNativeToken(chainId, owner),
    lookup && timeOutAsync([store.dispatch(lookup)], undefined, patience),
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

/** The balance of the chain's own coin in its smallest unit, unless the chain doesn't answer. */
async function fetchNativeToken(chainId: number, owner: string): Promise<string | undefined> {
  try {
    return String(await getProvider({ chainId }).getBalance(owner));
  } catch (error) {
    Log.error('fetchNativeTokenBalance() e: ', error);
    return undefined;
  }
}
