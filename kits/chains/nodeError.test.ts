import { toGethError } from './nodeError';

test.each([
  ['known transaction: 12ab', 'already known'],
  ['ReplacementNotAllowed', 'replacement transaction underpriced'],
  ['OldNonce, Current nonce: 4, nonce of rejected tx: 3', 'nonce too low'],
  ['InsufficientFunds, Account balance: 0', 'insufficient funds for gas * price + value'],
  ['transaction gas price below minimum: gas tip cap 0', 'transaction underpriced'],
  ['max fee per gas less than block base fee: address 0x12', 'transaction underpriced'],
  ['FeeTooLow, MaxFeePerGas too low', 'transaction underpriced'],
  ['execution reverted: nonce too low', 'execution reverted: nonce too low'],
  ['the moon is full', 'the moon is full'],
])('"%s" is "%s" in geth’s words', (message, told) => {
  expect(toGethError({ code: -32010, message })).toEqual({ code: -32010, message: told });
});
