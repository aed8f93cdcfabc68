// A section stands in the file of the room or feature whose texts it holds. The first text that is read
// runs all of these files, which takes a fraction of a millisecond even for a thousand texts.
export { formatString } from '../formatString';
export * from './activity';
export * from './backups';
export * from './browser';
export * from './chains';
export * from './common';
export * from './dapps';
export * from './deposit';
export * from './holdings';
export * from './lock';
export * from './notifications';
export * from './onboarding';
export * from './portfolio';
export * from './send';
export * from './settings';
export * from './swap';
export * from './wallets';
export * from './ziveder';
