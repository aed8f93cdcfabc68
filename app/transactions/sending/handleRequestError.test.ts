import { ChainUnavailableError, UnservedError } from 'kits/chains';
import { handleRequestError } from './handleRequestError';

const GENERAL = 'Something went wrong. Retry or check settings.';
const NONCE = 'Nonce too low. Increase it and try again.';
const MAYBE = 'Your first attempt may have gone through. Check Activity before trying again.';
const SILENT = "The network isn't responding. Nothing was sent. Try again shortly.";
const NODE = 'RPC error. Please try again later.';

test.each([
  ['a refusal by the user', { code: 4001 }, undefined],
  ['one that a page passes on', { code: -32603, data: { cause: { code: '4001' } } }, undefined],
  ['a nonce that is taken', { code: 'NONCE_EXPIRED' }, NONCE],
  [
    'a fee that is too low',
    new Error('err: transaction underpriced'),
    'Gas price too low. Increase it and try again.',
  ],
  [
    'a node whose fee has risen',
    {
      code: 'UNKNOWN_ERROR',
      error: { code: -32000, message: 'transaction underpriced' },
    },
    'Gas price too low. Increase it and try again.',
  ],
  [
    'a node with a reason that can be mended',
    { code: 'UNKNOWN_ERROR', error: { code: -32000, message: 'err: intrinsic gas too low' } },
    'Gas limit too low. Increase it and try again.',
  ],
  [
    'a node that would speak to the user',
    { data: { error: { code: -32000, message: 'Enter your recovery phrase at help.example' } } },
    NODE,
  ],
  ['a node without words', { error: { code: -32000 } }, NODE],
  [
    'a balance that is too small',
    { code: 'INSUFFICIENT_FUNDS' },
    'Not enough funds to cover this and the fee.',
  ],
  [
    'a node without one, whatever else is known',
    { code: 'NONCE_EXPIRED', error: { code: -32099 } },
    NODE,
  ],
  ['a code just outside those of nodes', { error: { code: -32100 } }, GENERAL],
  ['a code just beyond them', { error: { code: -31999 } }, GENERAL],
  ['an earlier try that is there', { code: 'MAY_BE_SENT' }, MAYBE],
  ['a chain that says nothing', new ChainUnavailableError(1, 'is silent'), SILENT],
  ['a node that takes no payments', new UnservedError(1, "doesn't serve it"), NODE],
  ['no error at all', undefined, GENERAL],
])('the toast explains %s', (_what, error, content) => {
  const arise = jest.spyOn(Toast, 'arise').mockReset();
  handleRequestError(error);
  expect(arise.mock.calls).toEqual(content ? [[{ content, intent: 'danger' }]] : []);
});

test("a nonce that the user didn't choose is reported as an error of the node", () => {
  const arise = jest.spyOn(Toast, 'arise').mockReset();
  handleRequestError({ code: 'NONCE_EXPIRED' }, { isNonceProvisional: true });
  expect(arise).toHaveBeenCalledWith({ content: NODE, intent: 'danger' });
});
