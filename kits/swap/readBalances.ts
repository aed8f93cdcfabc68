import type { ChainProvider } from 'kits/chains';
import { multicall } from '../chains/multicall';
import type { Currency } from './amounts/Currency';
import { erc20 } from './erc20';

/** In the smallest units, read in one batch. `undefined` for a token whose contract doesn't return a balance. */
export async function readBalances(
  provider: ChainProvider,
  chainId: number,
  account: string,
  currencies: readonly Currency[],
): Promise<(bigint | undefined)[]> {
  const tokens = currencies.filter(currency => !currency.isNative);
  const reads = tokens.map(({ address: target }) => ({
    target,
    abi: erc20,
    method: 'balanceOf',
    args: [account],
  }));
  const [coin, balances] = await Promise.all([
    currencies.some(({ isNative }) => isNative) ? provider.getBalance(account) : undefined,
    multicall(provider, chainId, reads),
  ]);
  return currencies.map(currency =>
    currency.isNative ? coin : (balances[tokens.indexOf(currency)] as bigint | undefined),
  );
}
