export const ChainId = {
  KESTREL: 2020,
  LARKSPUR: 2021,
  ETHEREUM: 1,
  BSC: 56,
  POLYGON: 137,
  ARBITRUM: 42161,
  BASE: 8453,
  BSC_TESTNET: 97,
  MUMBAI: 80001,
  GOERLI: 5,
  SEPOLIA: 11155111,
  BASE_SEPOLIA: 84532,
} as const;

export type ChainId = (typeof ChainId)[keyof typeof ChainId];

/** Converts a chain id from a number, decimal text or hexadecimal text. `NaN` if it is invalid, 0 if it is empty. */
export function getStandardChainId(value: number | string | bigint): number {
  return Number(value);
}

export function isSameChainId(a: number | string | bigint, b: number | string | bigint): boolean {
  return getStandardChainId(a) === getStandardChainId(b);
}
