import { toGethError } from './nodeError';

test.each([
  ['known transaction: 12ab', 'already known'],
  ['ReplacementNotAllowed', 'replacement transaction underpriced'],
  ['OldNonce, Current nonce: 4, nonce of rejected tx: 3', 'nonce too low'],
  ['InsufficientFunds, Account balance: 0', 'insufficient funds for gas * price + value'],
  ['transaction gas price below minimum: gas tip cap 0', 'transaction underpriced'],
  ['max fee per gas less than block base fee: address 0x12', 'transaction underpriced'],
  ['FeeTooLow, MaxFeePerGas too low', 'transaction underpriced'],
  [
    'gas prices too low, got: 1 required: 2. Please retry using a higher fee',
    'transaction underpriced',
  ],
  ['insufficient fee; got: 1 required: 2', 'transaction underpriced'],
  ['Transaction gasPrice (1) is too low for the next block', 'transaction underpriced'],
  ['Transaction requires at least 21432 gas but got 21000', 'intrinsic gas too low'],
  ["Sender doesn't have enough funds to send tx", 'insufficient funds for gas * price + value'],
  ['execution reverted: nonce too low', 'execution reverted: nonce too low'],
  ['the moon is full', 'the moon is full'],
])('translates "%s" to geth’s "%s"', (message, told) => {
  // Code 3 means a reverted call, but some nodes use it for every transaction that they refuse.
  for (const code of [-32010, 3]) {
    expect(toGethError({ code, message }, 'eth_sendRawTransaction')).toEqual({
      code,
      message: told,
    });
  }
});
