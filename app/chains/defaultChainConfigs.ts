/*
 * Defines the networks that are built into the app, as an ordered list and as a map by chain ID.
 * Each entry combines fixed names and IDs with the URLs from `chainUrls` and a coin made by
 * `coin`. Everything is computed once, when the module loads, so the helpers and the Kestrel entry
 * must stay above the list that uses them.
 */
import { COIN_DECIMALS } from 'kits/chains';
import type { ChainConfig } from './ChainConfig';
import { chainLogoUrl, chainUrls, coinLogoUrl } from './chainUrls';

/**
 * `logo` is given only where the symbol differs from the logo's file name: "TestnetBNB" uses the
 * logo "BNB".
 */
const coin = (name: string, symbol: string, logo = symbol) => ({
  name,
  symbol,
  decimals: COIN_DECIMALS,
  logoUrl: coinLogoUrl(logo),
});

/**
 * One object shared by Ethereum, Arbitrum and Base, so changing it in place would change all
 * three.
 */
const ether = coin('Ether', 'ETH');

/**
 * Also the first entry of the list below, as the same object. The spread supplies the RPC,
 * free-gas and explorer URLs.
 */
export const DEFAULT_KESTREL_CHAIN_CONFIG: ChainConfig = {
  displayName: 'Kestrel Mainnet',
  chainId: 2020,
  chainName: 'kestrel',
  isMainnet: true,
  logoUrl: chainLogoUrl('kestrel'),
  ...chainUrls.kestrel,
  nativeToken: coin('Kestrel', 'KEL'),
};

export const DEFAULT_KESTREL_MAINNET_RPC_URL = DEFAULT_KESTREL_CHAIN_CONFIG.rpcUrl;

/** The networks that a fresh install knows before the server has answered. */
export const DEFAULT_CHAIN_CONFIGS: ChainConfig[] = [
  DEFAULT_KESTREL_CHAIN_CONFIG,
  {
    displayName: 'BNB Smart Chain Testnet',
    chainId: 97,
    chainName: 'bsc-testnet',
    isMainnet: false,
    logoUrl: chainLogoUrl('bsc'),
    ...chainUrls.bscTestnet,
    nativeToken: coin('Binance Coin Testnet', 'TestnetBNB', 'BNB'),
  },
  {
    displayName: 'Polygon Mumbai Testnet',
    chainId: 80001,
    chainName: 'polygon-mumbai',
    isMainnet: false,
    logoUrl: chainLogoUrl('polygon'),
    ...chainUrls.mumbai,
    nativeToken: coin('Polygon', 'MumbaiMATIC', 'MATIC'),
  },
  {
    displayName: 'Polygon Mainnet',
    chainId: 137,
    chainName: 'polygon',
    isMainnet: true,
    logoUrl: chainLogoUrl('polygon'),
    ...chainUrls.polygon,
    nativeToken: coin('Polygon', 'MATIC'),
  },
  {
    displayName: 'Larkspur Testnet',
    chainId: 2021,
    chainName: 'kestrel-testnet',
    isMainnet: false,
    logoUrl: chainLogoUrl('kestrel'),
    ...chainUrls.larkspur,
    nativeToken: coin('Kestrel', 'KEL'),
  },
  {
    displayName: 'Ethereum Mainnet',
    chainId: 1,
    chainName: 'ethereum',
    isMainnet: true,
    logoUrl: chainLogoUrl('ethereum'),
    ...chainUrls.ethereum,
    nativeToken: ether,
  },
  {
    displayName: 'BNB Smart Chain',
    chainId: 56,
    chainName: 'bsc',
    isMainnet: true,
    logoUrl: chainLogoUrl('bsc'),
    ...chainUrls.bsc,
    nativeToken: coin('Binance Coin', 'BNB'),
  },
  {
    displayName: 'Arbitrum One',
    chainId: 42161,
    chainName: 'arbitrum-one',
    isMainnet: true,
    logoUrl: chainLogoUrl('arbitrum'),
    ...chainUrls.arbitrum,
    freeGasRpcUrl: '',
    nativeToken: ether,
  },
  {
    displayName: 'Base Mainnet',
    chainId: 8453,
    chainName: 'base-mainnet',
    isMainnet: true,
    logoUrl: chainLogoUrl('base'),
    ...chainUrls.base,
    freeGasRpcUrl: '',
    nativeToken: ether,
  },
];

/**
 * Keys are numbers, so a chain ID held as text must be converted first. If two entries had the
 * same chain ID, the map would keep the later one while the list kept both. Networks added by the
 * user are not in here.
 */
export const CHAIN_CONFIGS: ReadonlyMap<number, ChainConfig> = new Map(
  DEFAULT_CHAIN_CONFIGS.map(config => [config.chainId, config]),
);
