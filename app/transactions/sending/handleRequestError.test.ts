import { ChainUnavailableError, UnservedError } from 'kits/chains';
import { handleRequestError } from './handleRequestError';

const GENERAL = 'Something went wrong. Retry or check settings.';
const NONCE = 'Nonce too low. Increase it and try again.';
const MAYBE = 'Your first attempt may have gone through. Check Activity before trying again.';
const SILENT = "The network isn't responding. Nothing was sent. Try again shortly.";
const NODE = 'RPC error. Please try again later.';
const INVALID = 'The site has sent an invalid request. Only the site can fix that.';

test.each([
  ['a refusal by the user', { code: 4001 }, undefined],
  [
    'a refusal by the user inside another error',
    { code: -32603, data: { cause: { code: '4001' } } },
    undefined,
  ],
  ['a nonce that is already used', { code: 'NONCE_EXPIRED' }, NONCE],
  [
    'a fee that is too low',
    new Error('err: transaction underpriced'),
    'Gas price too low. Increase it and try again.',
  ],
  [
    "a node's error about a low fee",
    {
      code: 'UNKNOWN_ERROR',
      error: { code: -32000, message: 'transaction underpriced' },
    },
    'Gas price too low. Increase it and try again.',
  ],
  [
    "a node's error about a low gas limit",
    { code: 'UNKNOWN_ERROR', error: { code: -32000, message: 'err: intrinsic gas too low' } },
    'Gas limit too low. Increase it and try again.',
  ],
  [
    "a node's error with a phishing message",
    { data: { error: { code: -32000, message: 'Enter your recovery phrase at help.example' } } },
    NODE,
  ],
  ["a node's error without a message", { error: { code: -32000 } }, NODE],
  [
    'a balance that is too small',
    { code: 'INSUFFICIENT_FUNDS' },
    'Not enough funds to cover this and the fee.',
  ],
  [
    "a node's error without a message inside a nonce error",
    { code: 'NONCE_EXPIRED', error: { code: -32099 } },
    NODE,
  ],
  ['an error code just below those of nodes', { error: { code: -32100 } }, GENERAL],
  ['an error code just above those of nodes', { error: { code: -31999 } }, GENERAL],
  ['an earlier attempt that may have been sent', { code: 'MAY_BE_SENT' }, MAYBE],
  ['no response from the chain', new ChainUnavailableError(1, 'is silent'), SILENT],
  ['a node that accepts no payments', new UnservedError(1, "doesn't serve it"), NODE],
  ['malformed typed data of a site', { code: -32602, message: 'Invalid value' }, INVALID],
  ['a payment that its node calls invalid', { error: { code: -32602 } }, GENERAL],
  ['an undefined error', undefined, GENERAL],
])('shows the right toast, or none, after %s', (_what, error, content) => {
  const arise = jest.spyOn(Toast, 'arise').mockReset();
  handleRequestError(error);
  expect(arise.mock.calls).toEqual(content ? [[{ content, intent: 'danger' }]] : []);
});

test("a nonce that the user didn't choose is reported as an error of the node", () => {
  const arise = jest.spyOn(Toast, 'arise').mockReset();
  handleRequestError({ code: 'NONCE_EXPIRED' }, { isNonceProvisional: true });
  expect(arise).toHaveBeenCalledWith({ content: NODE, intent: 'danger' });
});
