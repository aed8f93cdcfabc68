/*
 * Checks how `readTokenCall` decodes call data that ALICE sends to one token contract. Common
 * calls are encoded by ethers. Others are put together by hand from a method selector and 32-byte
 * words, which also allows malformed data. The helpers build the expected readings, and the table
 * compares them with `toMatchObject`, so fields they omit, such as `direction`, aren't checked.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { Interface, id, MaxUint256, ZeroAddress } from 'ethers';
import { ALICE, BOB, MALLORY } from '../../../sandbox/chains/worldMap.ts';
import { readTokenCall } from './readTokenCall';
import { UNLIMITED_ALLOWANCE } from './reviewRequest';

const token = new Interface([
  'function transfer(address, uint256)',
  'function transferFrom(address, address, uint256)',
  'function approve(address, uint256)',
  'function increaseAllowance(address, uint256)',
  'function setApprovalForAll(address, bool)',
]);
const encode = (method: string, ...args: unknown[]) => token.encodeFunctionData(method, args);
const TOKEN = '0x2020000000000000000000000000000000000001';
/**
 * In lower case, because `readTokenCall` lowers the call data before it cuts addresses out.
 */
const thief = MALLORY.toLowerCase();
const exposed = (allowance: object) => ({
  isUnderstood: true,
  exposures: [{ address: thief, asset: { address: TOKEN }, ...allowance }],
});
/**
 * `undefined` stands for an amount that the call doesn't reveal, as in a withdrawal, which names
 * the payout and not the shares.
 */
const sent = (rawValue: string | undefined) => ({
  isUnderstood: true,
  recipient: thief,
  assetsDiffs: [{ address: TOKEN, rawValue }],
});
const unread = { isUnderstood: false, assetsDiffs: [], exposures: [] };
const ALL = `${MaxUint256}`;
/**
 * Pads to 32 bytes, which are 64 hexadecimal digits: "5" gets 63 zeros in front, and an empty text
 * becomes the number 0.
 */
const word = (text: string) => text.padStart(64, '0');
const THIEF = word(thief.slice(2));
/**
 * The last parameter of `redeem` and `withdraw`, which the decoder doesn't read. As the second
 * parameter it makes the account its own recipient.
 */
const OWNER = word(ALICE.slice(2).toLowerCase());
const REDEEM = 'redeem(uint256,address,address)';
const WITHDRAW = 'withdraw(uint256,address,address)';
/**
 * "0x" and 8 digits: the first 4 bytes of the signature's hash.
 */
const select = (method: string) => id(method).slice(0, 10);
/**
 * Here the token is the first parameter and the spender the second. Each case appends the amount.
 * The expiry is left out, as the decoder doesn't read it.
 */
const ALLOW = select('approve(address,address,uint160,uint48)') + word(TOKEN.slice(2)) + THIEF;

beforeAll(async () => void (await openTestStore()));

// In the case with a missing byte, the amount ends in "05" and is filled up at the end to "0500",
// so it's 1280 and not 5. In the batch transfer, the IDs start at byte 96 with a huge length, but
// reading stops at the end of the data. The amounts start far beyond it, which gives an empty list
// and the sum 0.
test.each<readonly [string, string, object]>([
  ['a transfer', encode('transfer', MALLORY, 5n), sent('5')],
  ['a transfer to oneself', encode('transfer', ALICE, 5n), { isUnderstood: true, assetsDiffs: [] }],
  ['an approval', encode('approve', MALLORY, MaxUint256), exposed({ approval: ALL })],
  ['a revoked approval', encode('approve', MALLORY, 0n), exposed({ approval: '0' })],
  ['an increased allowance', encode('increaseAllowance', MALLORY, 5n), exposed({ approval: '5' })],
  ...(
    [
      ['transferAndCall(address,uint256)', sent('5')],
      ['transferAndCall(address,uint256,bytes)', sent('5')],
      ['send(address,uint256,bytes)', sent('5')],
      ['increaseApproval(address,uint256)', exposed({ approval: '5' })],
      ['approveAndCall(address,uint256)', exposed({ approval: '5' })],
      ['approveAndCall(address,uint256,bytes)', exposed({ approval: '5' })],
      ['authorizeOperator(address)', exposed({ approval: `${UNLIMITED_ALLOWANCE}` })],
    ] as const
  ).map(([method, told]) => [method, select(method) + THIEF + word('5'), told] as const),
  ['a Permit2 approval', `${ALLOW}${word('5')}`, exposed({ approval: '5' })],
  ['a revoked Permit2 approval', `${ALLOW}${word('')}`, exposed({ approval: '0' })],
  [
    'ERC-4626 shares that are redeemed for another account',
    `${select(REDEEM)}${word('5')}${THIEF}${OWNER}`,
    sent('5'),
  ],
  [
    'an ERC-4626 withdrawal to another account',
    `${select(WITHDRAW)}${word('5')}${THIEF}${OWNER}`,
    sent(undefined),
  ],
  [
    'ERC-4626 shares that are redeemed for the account itself',
    `${select(REDEEM)}${word('5')}${OWNER}${OWNER}`,
    unread,
  ],
  [
    'an approval of all NFTs',
    encode('setApprovalForAll', MALLORY, true),
    exposed({ approval: `${UNLIMITED_ALLOWANCE}` }),
  ],
  [
    'an approval in an unusual encoding',
    `0X095EA7B3${'f'.repeat(24)}${thief.slice(2)}${'f'.repeat(64)}00`,
    exposed({ approval: ALL }),
  ],
  [
    'call data whose last byte is missing',
    encode('transfer', MALLORY, 0x500n).slice(0, -2),
    sent('1280'),
  ],
  [
    'a batch transfer with an endless list and a list outside the call data',
    `0x2eb2c2d6${word('')}${THIEF}${word('60')}${'f'.repeat(64)}`,
    sent('0'),
  ],
  ['a call of an unknown method', '0x12345678', unread],
  ['call data that is too short for a method', '0xa9059c', unread],
])('reads %s', (_what, data, expected) => {
  expect(readTokenCall({ chainId: 2020, from: ALICE, to: TOKEN, data })).toMatchObject(expected);
});

test('tokens of another account count as sent, unless this account receives them', () => {
  // BOB owns the tokens in both calls. Only the recipient differs.
  const take = (to: string) =>
    readTokenCall({
      chainId: 2020,
      from: ALICE,
      to: TOKEN,
      data: encode('transferFrom', BOB, to, 5n),
    });
  expect(take(MALLORY).assetsDiffs).toHaveLength(1);
  expect(take(ALICE).assetsDiffs).toEqual([]);
});

test('the code of a new contract is not read as a call', () => {
  // A valid transfer on purpose: if it were read as a call, `isUnderstood` would be true and the
  // test would fail.
  const data = encode('transfer', ALICE, 0n);
  // An empty `to` means that a contract is created. The 7 units of the native coin still leave the
  // account.
  const creation = readTokenCall({ chainId: 2020, from: ALICE, to: '', value: '7', data });
  const coins = { address: ZeroAddress, rawValue: '7', direction: 'out' };
  // `toEqual` is stricter than the table's check: an added recipient or a second row would fail.
  expect(creation).toEqual({ ...unread, assetsDiffs: [coins] });
});
