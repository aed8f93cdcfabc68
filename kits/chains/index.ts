export { isAddress, toChecksumAddress } from './address';
export { ChainId, getStandardChainId, isSameChainId } from './ChainId';
export type { ChainProvider } from './ChainProvider';
export { ChainUnavailableError, UnservedError } from './ChainUnavailableError';
export { COIN_DECIMALS } from './coinDecimals';
export { ProviderManager } from './ProviderManager';
export { tryGetChainId } from './tryGetChainId';
