/*
 * Looks a chain ID up in a fixed list; any other ID gives false.
 */
import { ChainId } from 'kits/chains';

const TESTNETS: number[] = [ChainId.LARKSPUR, ChainId.GOERLI, ChainId.MUMBAI, ChainId.BSC_TESTNET];

export const isTestnet = (chainId: number): boolean => TESTNETS.includes(chainId);
