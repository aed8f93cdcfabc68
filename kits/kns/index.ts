export { KnsClient } from './KnsClient';
export { isKnsName, safeNormalizeName } from './knsName';
