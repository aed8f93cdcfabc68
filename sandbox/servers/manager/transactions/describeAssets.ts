/*
 * Collects the details of the assets that a set of effects refers to, and joins them to those
 * effects. describeAssets starts with the listed tokens and collections and reads other contracts
 * from the chain only if an effect names them. withAssets then looks up each effect in that map.
 * Both steps depend on checksummed addresses as keys, the form in which effects hold them.
 */
import { getAddress, Interface } from 'ethers';
import type { Chain } from '../../../chains/Chain.ts';
import { listTokens, type TokenDescription, toLogo } from '../listTokens.ts';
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

/**
 * The native coin, tokens and collections by address. Tokens that the servers don't list are read from their contracts.
 */
export async function describeAssets(
  chain: Chain,
  effects: readonly Effect[],
  origin: string,
): Promise<Map<string, Asset>> {
  // NFTs get 0 decimals, since they are counted in whole pieces. Collections have no price.
  const listed: Asset[] = [
    ...listTokens(chain).map(token => toAsset(token, origin)),
    ...chain.plan.collections.map(({ address, standard, name, symbol }) => ({
      address,
      standard,
      name,
      symbol,
      decimals: 0,
      logo: `${origin}/images/collectibles/${symbol}.png`,
    })),
  ];
  // If an address occurs twice, the later entry wins, so a collection would replace a token.
  const assets = new Map(listed.map(asset => [getAddress(asset.address), asset]));
  // The set makes sure that each unlisted contract is read once, however many effects name it.
  const strangers = new Set(effects.map(it => it.token).filter(token => !assets.has(token)));
  await Promise.all(
    [...strangers].map(async address => {
      // A failed read leaves the contract out of the map instead of failing the whole request. An
      // NFT contract without decimals ends up here, for example.
      const asset = await readErc20(chain, address).catch(() => undefined);
      if (asset) assets.set(address, asset);
    }),
  );
  return assets;
}

const erc20 = new Interface([
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
]);

/** Reads the details of an ERC-20 from its contract. Throws if the contract isn't an ERC-20. */
async function readErc20(chain: Chain, address: string): Promise<Asset> {
  // The results are taken in the order of the method names, so both lists must change together.
  const [name, symbol, decimals] = await chain.read(
    ['name', 'symbol', 'decimals'].map(method => ({ target: address, abi: erc20, method })),
  );
  return {
    address,
    standard: 'erc20',
    name: String(name),
    symbol: String(symbol),
    decimals: Number(decimals),
    logo: null,
  };
}

const toAsset = (token: TokenDescription, origin: string): Asset => ({
  address: token.address,
  standard: token.token_standard,
  decimals: token.decimal,
  name: token.name,
  symbol: token.symbol,
  usdPrice: token.usdPrice,
  logo: toLogo(token, origin),
});

/** Adds each effect's asset. Leaves out effects on unknown assets. */
export const withAssets = <Some extends Effect>(
  effects: readonly Some[],
  assets: ReadonlyMap<string, Asset>,
): (Some & { readonly asset: Asset })[] =>
  effects.flatMap(effect => {
    // The copy leaves the effect itself unchanged.
    const asset = assets.get(effect.token);
    return asset ? { ...effect, asset } : [];
  });
