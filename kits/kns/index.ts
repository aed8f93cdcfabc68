export { KnsClient } from './KnsClient';
export { isKnsName, safeNormalizeName } from './knsName';
export type { ContractReader } from './readResolver';
