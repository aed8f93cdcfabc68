export interface NativeToken {
  name: string;
  symbol: string;
  decimals: number;
  /** Custom networks have no logos. */
  logoUrl?: string;
}

/** A built-in or custom network. A custom network may have the same chain ID as a built-in one. */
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
  /** The network's place in lists, which the server sets. The lowest number comes first. */
  priority?: number;
  /** Whether the server offers the network outside staging builds. */
  defaultEnabled?: boolean;
  /** Added by the user. */
  isCustom?: boolean;
}
