import { getAddress } from 'ethers';
import type { Chain } from '../../../chains/Chain.ts';
import { readErc20s, readTokens, type TokenDescription, toLogo } from '../readTokens.ts';
import type { Effect } from './listEffects.ts';

export interface Asset {
  readonly address: string;
  readonly standard: 'native' | 'erc20' | 'erc721' | 'erc1155';
  readonly name: string;
  readonly symbol: string;
  readonly decimals: number;
  readonly logo: string | null;
  readonly usdPrice?: number;
}

/** Coin, tokens and collections by their address. A token that the servers don't list describes itself. */
export async function describeAssets(
  chain: Chain,
  effects: readonly Effect[],
  origin: string,
): Promise<Map<string, Asset>> {
  const listed: Asset[] = [
    ...(await readTokens(chain)).map(token => toAsset(token, toLogo(token, origin))),
    ...chain.plan.collections.map(({ address, standard, name, symbol }) => ({
      address,
      standard,
      name,
      symbol,
      decimals: 0,
      logo: `${origin}/images/collectibles/${symbol}.png`,
    })),
  ];
  const assets = new Map(listed.map(asset => [getAddress(asset.address), asset]));
  const strangers = new Set(effects.map(it => it.token).filter(token => !assets.has(token)));
  await Promise.all(
    [...strangers].map(async address => {
      const [token] = await readErc20s(chain, [address]).catch(() => []);
      if (token) assets.set(address, toAsset(token, null));
    }),
  );
  return assets;
}

const toAsset = (
  { address, token_standard, decimal, name, symbol, usdPrice }: TokenDescription,
  logo: string | null,
): Asset => ({
  address,
  standard: token_standard,
  decimals: decimal,
  name,
  symbol,
  usdPrice,
  logo,
});

/** Leaves out what is about no known asset. */
export const withAssets = <Some extends Effect>(
  effects: readonly Some[],
  assets: ReadonlyMap<string, Asset>,
): (Some & { readonly asset: Asset })[] =>
  effects.flatMap(effect => {
    const asset = assets.get(effect.token);
    return asset ? { ...effect, asset } : [];
  });
