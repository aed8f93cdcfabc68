import { dexActions, dexReducer, Field } from './dexSlice';

const initial = dexReducer(undefined, { type: 'start' });
const filled = {
  ...initial,
  tokenIn: 'node_0xA',
  tokenOut: 'node_0xb',
  amount: '10',
  currentPairId: 'best',
};

test.each([
  [
    'what the other side holds, in whatever case: the two trade places, the amount with its token',
    { field: Field.TokenOut, tokenId: 'node_0xa' },
    { tokenIn: 'node_0xb', tokenOut: 'node_0xa', independentField: Field.TokenOut },
  ],
  [
    'another token: the chosen quote is for the old one',
    { field: Field.TokenOut, tokenId: 'node_0xc' },
    { tokenOut: 'node_0xc', independentField: Field.TokenIn },
  ],
  ['no token', { field: Field.TokenIn }, { tokenIn: undefined }],
])('choosing %s', (_what, choice, changed) => {
  const state = dexReducer(filled, dexActions.selectToken(choice));
  expect(state).toEqual({ ...filled, currentPairId: undefined, ...changed });
});

test('choosing the same token again keeps the quote', () => {
  const same = { field: Field.TokenOut, tokenId: filled.tokenOut };
  expect(dexReducer(filled, dexActions.selectToken(same))).toEqual(filled);
});
