/*
 * Tests how offers of an exchange become a sorted list of assets, and how a network is found by
 * symbol. The offers are matched with `FOUND`, which stands for the server's answer, and each
 * result is reduced to symbol and chain id.
 */
import { CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { ChainId } from 'kits/chains';
import { findNetworkBySymbol, populateSupportedTokens } from './depositAssets';

/**
 * Throws at once, so that a missing config fails with its chain id.
 */
const chain = (chainId: number) => {
  const config = CHAIN_CONFIGS.get(chainId);
  if (!config) throw new Error(`No chain ${chainId}`);
  return config;
};

const { KESTREL, ETHEREUM, POLYGON, ARBITRUM } = ChainId;
const CHAINS = [KESTREL, ETHEREUM, POLYGON].map(chain);

/** Its contract has the same address on each chain. */
const toToken = (symbol: string, address: string) => ({
  name: symbol,
  symbol,
  contract_addresses: CHAINS.map(({ chainName }) => ({
    address,
    chain_name: chainName.toUpperCase(),
  })),
});
/**
 * The mixed case is intended: offers write the same address as "0xab" or "0xAB", and both must
 * match "0xAb".
 */
const FOUND = [toToken('WETH', '0xAb'), toToken('USDC', '0xcd'), toToken('AXE', '0xef')];

test.each([
  ['no token that the server does not know', [['NEW', KESTREL, '0x99']], []],
  [
    'the home chain first, then its tokens on Ethereum, then the rest by symbol',
    [
      ['AXE', ETHEREUM, '0xef'],
      ['MATIC', POLYGON, ''],
      ['WETH', POLYGON, '0xab'],
      ['WETH', ETHEREUM, '0xab'],
      ['usdc', KESTREL, '0xcd'],
      ['KESTREL', KESTREL, ''],
      ['WETH', KESTREL, '0xAB'],
    ],
    ['KESTREL 2020', 'WETH 2020', 'usdc 2020', 'WETH 1', 'AXE 1', 'MATIC 137', 'WETH 137'],
  ],
  ['no native coin of an unsupported chain', [['ETH', ARBITRUM, '']], []],
  [
    'a contract with two symbols once, with the last symbol',
    [
      ['USDC', KESTREL, '0xcd'],
      ['USDC.k', KESTREL, '0xCD'],
    ],
    ['USDC.k 2020'],
  ],
  [
    'the coin with the wallet’s symbol, not another coin without a contract',
    [
      ['ETH', ETHEREUM, ''],
      ['BETH', ETHEREUM, ''],
    ],
    ['ETH 1'],
  ],
] as [string, [string, number, string][], string[]][])('lists %s', (_what, offers, listed) => {
  const assets = populateSupportedTokens(
    offers.map(([symbol, id, address]) => ({ symbol, chain: chain(id), address })),
    FOUND,
  );
  // The order within a group follows character codes: on chain 2020, "WETH" comes before "usdc",
  // as capitals sort first.
  expect(assets.map(asset => `${asset.exchangeSymbol} ${asset.chainId}`)).toEqual(listed);
});

test('finds a network by its symbol in any case, but only among the given ones', () => {
  expect(findNetworkBySymbol('eth', CHAINS)?.chainId).toBe(ETHEREUM);
  // BSC has a symbol but isn't in `CHAINS`.
  expect(findNetworkBySymbol('BSC', CHAINS)).toBeUndefined();
});
