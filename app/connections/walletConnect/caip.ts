import { toChecksumAddress } from 'kits/chains';

// How dApps outside the wallet write chains (CAIP-2) and accounts (CAIP-10).

const CHAIN = /^eip155:(\d+)$/;

export const toCaipChain = (chainId: number): string => `eip155:${chainId}`;

export const toCaipAccount = (address: string, chain: string): string =>
  `${chain}:${toChecksumAddress(address)}`;

/** The chain IDs of the EVM chains: ["eip155:1", "cosmos:hub"] becomes [1]. */
export const readCaipChains = (chains: readonly string[]): number[] =>
  chains.flatMap(chain => {
    const id = CHAIN.exec(chain)?.[1];
    return id === undefined ? [] : [Number(id)];
  });

/** The addresses of these accounts in lower case, each once. */
export const readCaipAccounts = (accounts: readonly string[]): Set<string> =>
  new Set(accounts.map(account => account.slice(account.lastIndexOf(':') + 1).toLowerCase()));
