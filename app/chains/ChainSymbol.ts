import { ChainId } from 'kits/chains';

/** The networks' names at on-ramps, which sell coins. Test networks have no name there. */
export const ChainSymbol: Readonly<Record<number, string | undefined>> = {
  [ChainId.ETHEREUM]: 'ETH',
  [ChainId.BSC]: 'BSC',
  [ChainId.POLYGON]: 'MATIC',
  [ChainId.KESTREL]: 'KEL',
  [ChainId.ARBITRUM]: 'ARBITRUM',
  [ChainId.BASE]: 'BASE',
  [ChainId.GOERLI]: '',
  [ChainId.LARKSPUR]: '',
  [ChainId.MUMBAI]: '',
  [ChainId.BSC_TESTNET]: '',
  [ChainId.SEPOLIA]: '',
  [ChainId.BASE_SEPOLIA]: '',
};

const TESTNETS: number[] = [ChainId.LARKSPUR, ChainId.GOERLI, ChainId.MUMBAI, ChainId.BSC_TESTNET];

export const isTestnet = (chainId: number): boolean => TESTNETS.includes(chainId);
