export interface NativeToken {
  name: string;
  symbol: string;
  decimals: number;
  /** Custom networks have no logos. */
  logoUrl?: string;
}

/** One network that the wallet can talk to. */
export interface ChainConfig {
  displayName: string;
  chainId: number;
  chainName: string;
  isMainnet?: boolean;
  logoUrl?: string;
  rpcUrl: string;
  freeGasRpcUrl?: string;
  explorerUrl?: string;
  nativeToken: NativeToken;
  /** Sort key of the server's chain list. */
  priority?: number;
  /** Whether the server offers the network outside staging builds. */
  defaultEnabled?: boolean;
  /** Added by the user. */
  isCustom?: boolean;
}
