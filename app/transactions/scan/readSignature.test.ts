/*
 * Passes messages through the same two steps as a site's request: `readMessage` or `readTypedData`
 * prepares them, then `readSignature` judges the result. The first test covers plain messages, the
 * second a permit with a hostile amount.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { readMessage } from 'kits/dapp/readMessage';
import { readTypedData } from 'kits/dapp/readTypedData';
import { ALICE, MALLORY } from '../../../sandbox/chains/worldMap.ts';
import { readSignature } from './readSignature';
import { UNLIMITED_ALLOWANCE } from './reviewRequest';

const HASH = '0x6bd297376124daa9577e71c3b33b30e0a8853d5a70ce946d22765b39d7907879';

beforeAll(async () => void (await openTestStore()));

// The first case fails because its bytes stay bytes. The next two decode to text, but that text is
// 64 hexadecimal digits, with or without "0x". The last one shows that a control character alone
// doesn't make a text unreadable.
test.each([
  ['bytes that are not text', `0x${'ab'.repeat(32)}`, false],
  ['a hash as hexadecimal text', `0x${Buffer.from(HASH).toString('hex')}`, false],
  [
    'a hash as hexadecimal text without "0x"',
    `0x${Buffer.from(HASH.slice(2)).toString('hex')}`,
    false,
  ],
  ['a text', 'Welcome! Sign in to the garden, please.', true],
  [
    'a sign-in with a control character',
    `0x${Buffer.from('a.example wants you to sign in with your Ethereum account:\0').toString('hex')}`,
    true,
  ],
])('whether the wallet understands a message: %s', (_what, message, isUnderstood) => {
  const { text, original } = readMessage(message);
  expect(
    readSignature({ chainId: 2020, address: ALICE, message: text, original }).isUnderstood,
  ).toBe(isUnderstood);
});

test("an amount that is a structure, and can't be converted to text, counts as unlimited", async () => {
  const types = {
    EIP712Domain: [{ name: 'verifyingContract', type: 'address' }],
    Permit: [
      { name: 'spender', type: 'address' },
      { name: 'value', type: 'Odd' },
      { name: 'tokenId', type: 'Odd' },
    ],
    Odd: [{ name: 'toString', type: 'uint256' }],
  };
  // `String(odd)` would throw, since its own `toString` is a number and can't be called.
  const odd = { toString: 1 };
  // The unreadable `tokenId` gives no item ID, and the unreadable `value` becomes the unlimited
  // allowance.
  const message = { spender: MALLORY, value: odd, tokenId: odd };
  const domain = { verifyingContract: ALICE };
  const data = { types, primaryType: 'Permit', domain, message };
  const { text, original, declared } = await readTypedData(data, 2020);
  const { exposures } = readSignature({
    chainId: 2020,
    address: ALICE,
    message: text,
    original,
    declared,
  });
  expect(exposures).toMatchObject([{ approval: String(UNLIMITED_ALLOWANCE) }]);
});
