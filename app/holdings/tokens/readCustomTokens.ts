import { getProvider } from 'app/chains/providers/getProvider';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import {
  getChainConfigById,
  getCurrentChainConfig,
  isCustomRPCEnabled,
} from 'app/chains/state/readChains';
import { $address, $decimals } from 'app/core/api/fields';
import type { CustomToken } from '../portfolioSlice';
import type { BalanceItem } from './FungibleToken';

/** A holding that the server doesn't list, with the id under which the account's token is stored. */
export type CustomHolding = BalanceItem & { storedSigId?: string };

/**
 * What the owner added by hand, and the coin of the owner's own network, read from the chains. A
 * balance that can't be read is absent.
 */
export async function readCustomTokens(
  owner: string,
  chainConfigIds: string[],
  stored: CustomToken[],
): Promise<CustomHolding[]> {
  try {
    const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
    const shownIds = current ? [getChainConfigId(current)] : chainConfigIds;
    const tokens = stored.flatMap(token =>
      shownIds.includes(token.configId) ? (toHolding(token) ?? []) : [],
    );
    const [coin] = await Promise.all([
      current?.isCustom ? readNativeCoin(owner, current) : undefined,
      readBalances(owner, tokens),
    ]);
    return coin ? [coin, ...tokens] : tokens;
  } catch (error) {
    Log.error('fetchCustomTokens() | e: ', error);
    return [];
  }
}

function toHolding(token: CustomToken): CustomHolding | undefined {
  const config = getChainConfigById(token.configId);
  const address = $address.safeParse(token.address).data;
  if (!config || !address) return undefined;
  return {
    chain_id: config.chainId,
    token_address: address,
    standard: 'erc20',
    decimals: $decimals.safeParse(token.decimals).data,
    name: token.name,
    symbol: token.symbol ?? undefined,
    logo_url: token.logoUrl,
    source: 'rpc',
    is_custom: true,
    storedSigId: token.sigId,
  };
}

/** Adds the balances to the holdings: one read for each chain. */
async function readBalances(owner: string, holdings: CustomHolding[]): Promise<void> {
  if (holdings.length === 0) return;
  // The EVM library comes with it: most people have no tokens of their own.
  const { multicallBalance } = await import('../multicall');
  const chainIds = [...new Set(holdings.map(({ chain_id }) => chain_id))];
  await Promise.all(
    chainIds.map(async chainId => {
      const onChain = holdings.filter(({ chain_id }) => chain_id === chainId);
      const addresses = onChain.map(({ token_address }) => token_address);
      const balances = await multicallBalance(chainId, owner, addresses);
      for (const holding of onChain) {
        holding.raw_balance = balances?.[holding.token_address] ?? undefined;
      }
    }),
  );
}

async function readNativeCoin(
  owner: string,
  { chainId, nativeToken }: NonNullable<ReturnType<typeof getCurrentChainConfig>>,
): Promise<CustomHolding> {
  return {
    chain_id: chainId,
    token_address: NativeTokenAddress,
    standard: 'native',
    decimals: nativeToken.decimals,
    name: nativeToken.name,
    symbol: nativeToken.symbol,
    logo_url: nativeToken.logoUrl,
    is_custom: true,
    raw_balance: await fetchNativeToken(chainId, owner),
  };
}

/** The balance of the chain's own coin in its smallest unit, unless the chain doesn't answer. */
export async function fetchNativeToken(
  chainId: number,
  owner: string,
): Promise<string | undefined> {
  try {
    return String(await getProvider({ chainId }).getBalance(owner));
  } catch (error) {
    Log.error('fetchNativeTokenBalance() e: ', error);
    return undefined;
  }
}
