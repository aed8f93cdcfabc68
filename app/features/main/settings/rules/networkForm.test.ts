/*
 * Checks how typed network settings are read and which node URLs released apps block, with one
 * table of cases per function or field.
 */
import { $networkForm, isBlockedOnPhones, readChainId } from './networkForm';

test.each([
  ['a public node without encryption on an iPhone', 'http://node.example/rpc', true, true],
  ['a local node without encryption on an iPhone', 'http://10.0.0.7:8545', true, false],
  ['a local node without encryption on Android', 'http://10.0.0.7:8545', false, true],
  ['a node with encryption', 'https://node.example/rpc', false, false],
])('whether released apps block %s', (_what, url, isIOS, isBlocked) => {
  expect(isBlockedOnPhones(url, isIOS)).toBe(isBlocked);
});

// Empty text passes, so that the field can be cleared while typing. The last number is 2^53, one
// more than the largest safe integer.
test.each([
  ['٥٦', '56'],
  ['', ''],
  ['1,5', undefined],
  ['9007199254740992', undefined],
])('%p typed as a chain id is %p', (typed, id) => {
  expect(readChainId(typed)).toBe(id);
});

// The long dash becomes two hyphens in the host but stays in the path.
test.each([
  ['an RPC URL', 'rpcUrl', '\u200ehttps://node—1.example/a—b ', 'https://node--1.example/a—b'],
  ['a symbol', 'currencySymbol', '\u200eKEL ', 'KEL'],
] as const)('cleans up the text typed for %s', (_what, name, typed, meant) => {
  expect($networkForm.shape[name].parse(typed)).toBe(meant);
});
