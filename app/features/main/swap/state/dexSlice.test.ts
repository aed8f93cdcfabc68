/*
 * Checks how `selectToken` treats the pair, the chosen quote and the side of the typed amount.
 */
import { dexActions, dexReducer, Field } from './dexSlice';

/**
 * An action that no reducer handles yields the initial state.
 */
const initial = dexReducer(undefined, { type: 'start' });
/**
 * The capital A differs from the `node_0xa` chosen below, so the first case also proves that ids
 * are matched regardless of case.
 */
const filled = {
  ...initial,
  tokenIn: 'node_0xA',
  tokenOut: 'node_0xb',
  amount: '10',
  currentPairId: 'best',
};

test.each([
  [
    'the token of the other side swaps the two, and the amount stays with its token',
    { field: Field.TokenOut, tokenId: 'node_0xa' },
    { tokenIn: 'node_0xb', tokenOut: 'node_0xa', independentField: Field.TokenOut },
  ],
  [
    'another token discards the chosen quote',
    { field: Field.TokenOut, tokenId: 'node_0xc' },
    { tokenOut: 'node_0xc', independentField: Field.TokenIn },
  ],
  ['no token empties that side', { field: Field.TokenIn }, { tokenIn: undefined }],
])('choosing %s', (_what, choice, changed) => {
  const state = dexReducer(filled, dexActions.selectToken(choice));
  // The changes are laid over the filled state, so an unexpected change to the amount, for
  // example, fails too.
  expect(state).toEqual({ ...filled, currentPairId: undefined, ...changed });
});

test('choosing the same token again keeps the quote', () => {
  const same = { field: Field.TokenOut, tokenId: filled.tokenOut };
  expect(dexReducer(filled, dexActions.selectToken(same))).toEqual(filled);
});
