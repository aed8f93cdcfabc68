export { isAddress, toChecksumAddress } from './address';
export { ChainUnavailableError } from './askNode';
export { ChainId, getStandardChainId, isSameChainId } from './ChainId';
export type { ChainProvider } from './ChainProvider';
export { COIN_DECIMALS } from './coinDecimals';
export { type ChainRecord, ProviderManager, type ProviderManagerConfigs } from './ProviderManager';
export { tryGetChainId } from './tryGetChainId';
