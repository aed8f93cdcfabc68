/*
 * Follows a payment request from text to payment. `generateERC681URL` and `parseERC681URL` are
 * checked as plain text conversions, `readScannedText` as the step that decides what a scanned
 * text is, and `readPaymentRequest` as the step that turns a parsed request into a token,
 * recipient and amount. The latter needs the account and chains that are put into one shared store
 * before the tests. At the end, random texts go through the whole path, to show that a damaged
 * text doesn't open a payment that it doesn't ask for.
 */
import { setActiveChainConfigIds, upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { chainsApi } from 'app/chains/state/chainsApi';
import { setSingleChainModeEnabled } from 'app/core/settings/settingsSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { BigNumber } from 'bignumber.js';
import { isAddress } from 'ethers';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { generateERC681URL, parseERC681URL } from './erc681';
import { type Payment, readPaymentRequest } from './readPaymentRequest';
import { readScannedText } from './readScannedText';

const FUSD = '0x2020000000000000000000000000000000000001';
const PRIVATE_KEY = '4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318';
const PHRASE = 'test test test test test test test test test test test junk';
/**
 * The value is in the smallest unit: 1500 followed by 18 zeros is 1500 coins. An `expiry` of 0
 * means that the request doesn't expire, whereas 1 is long past.
 */
const COINS = `ethereum:${BOB}@2020?value=1500000000000000000000&expiry=0`;
/**
 * The token has 6 decimals, so 12500000 is 12.5. The address before the chain is the token's
 * contract, and the recipient is a parameter.
 */
const TOKENS = `ethereum:${FUSD}@2020/transfer?uint256=12500000&expiry=0&address=${BOB}`;

provideSandbox();
let store: Awaited<ReturnType<typeof openTestStore>>['store'];

beforeAll(async () => {
  ({ store } = await openTestStore());
  store.dispatch(
    setCurrentAccount({
      address: ALICE.toLowerCase(),
      index: 0,
      type: 'seed_phrase',
      walletId: 'w',
      hdPath: '',
      nickname: '',
    }),
  );
  // The chains come from the sandbox's server, as tokens and chain names are looked up in them
  // later.
  const { chains } = await store.dispatch(chainsApi.endpoints.getConfigs.initiate()).unwrap();
  store.dispatch(upsertChainConfigs(chains));
});

// The amount comes before the other parameters. An amount of "0" is written, too, since just
// `undefined` leaves it out. It is called `uint256` for a token transfer, but `value` for another
// function.
test.each([
  [
    'coins',
    { address: BOB, chainId: 2020, value: '15', parameters: { expiry: '0' } },
    `ethereum:${BOB}@2020?value=15&expiry=0`,
  ],
  [
    'tokens',
    {
      address: FUSD,
      chainId: 2020,
      functionName: 'transfer',
      value: '0',
      parameters: { expiry: '7', address: BOB },
    },
    `ethereum:${FUSD}@2020/transfer?uint256=0&expiry=7&address=${BOB}`,
  ],
  [
    'a call of another function',
    { address: BOB, functionName: 'pay', value: '5' },
    `ethereum:${BOB}/pay?value=5`,
  ],
  ['an address alone', { address: BOB }, `ethereum:${BOB}`],
])('writes a payment request for %s', (_what, request, text) => {
  expect(generateERC681URL(request)).toBe(text);
});

// The chain ID may be hexadecimal: 0x7e4 is 7 * 256 + 14 * 16 + 4 = 2020. If a parameter is
// repeated, its last value counts, and both "%20" and "+" are read as spaces.
test.each([
  ['ethereum:x@0x7e4', { address: 'x', chainId: 2020, parameters: {} }],
  [
    'ethereum:x/a/b?n=1&n=a%20b+c&value=2&value=3',
    { address: 'x', functionName: 'a/b', parameters: { n: 'a b c' }, value: '3' },
  ],
])('reads %s', (text, request) => {
  expect(parseERC681URL(text)).toEqual(request);
});

test.each([
  'ethereum:',
  'ETHEREUM:x',
  'bitcoin:x',
  'ethereum:x@',
  'ethereum:x@-1',
  'ethereum:x@1a',
])('rejects %s', text => expect(() => parseERC681URL(text)).toThrow('Invalid ERC-681 URL'));

// A text counts as an address if it names exactly one valid account. Keys, phrases and links to
// token pages must give nothing, because coins sent to a token's contract would be lost.
test.each([
  ['an address', ` ${BOB}\n`, 'address'],
  ['an address without "0x"', BOB.slice(2), 'address'],
  ['an address with the prefix "kestrel:"', `kestrel:${BOB.slice(2)}`, 'address'],
  ['an address within a sentence', `Pay ${BOB}, please`, 'address'],
  ['a payment request with only an address', `ethereum:${BOB}`, 'address'],
  ['an address after a label', `Ethereum: ${BOB}`, 'address'],
  ['the same address twice', `${BOB} (${BOB.toLowerCase()})`, 'address'],
  ['the zero address', NativeTokenAddress, undefined],
  ['two different addresses', `${BOB} or ${ALICE}`, undefined],
  ['an address with a mistyped letter', BOB.replace('C', 'c'), undefined],
  ['an address with a digit too many', `${BOB}0`, undefined],
  ['a private key', PRIVATE_KEY, undefined],
  ['a private key with "0x"', `0x${PRIVATE_KEY}`, undefined],
  ['a recovery phrase', PHRASE, undefined],
  ['a URL that runs a script', 'javascript:alert(1)', undefined],
  ['10,000 characters', '0x'.repeat(5000), undefined],
  ['a payment request', TOKENS, 'erc681'],
  // Its first address is the token's contract, not the recipient.
  [
    'a payment request with its scheme in capitals',
    TOKENS.replace('ethereum', 'ETHEREUM'),
    undefined,
  ],
  ['a payment request within a sentence', `Pay ${TOKENS}`, undefined],
  [
    'a WalletConnect pairing URI',
    `wc:${PRIVATE_KEY}@2?relay-protocol=irn&symKey=${PRIVATE_KEY}`,
    'walletconnect',
  ],
  [
    'a deep link to the in-app browser',
    'ravuvedazavar://in_app_browser?url=https%3A%2F%2Fexample.org',
    'deeplink',
  ],
  ['a deep link to another screen', 'ravuvedazavar://settings', undefined],
  [
    'a deep link that only starts like one to the browser',
    'ravuvedazavar://in_app_browsers',
    undefined,
  ],
  [
    'a web page with the same path as the deep link',
    'https://example.org/in_app_browser',
    undefined,
  ],
  ['the web page of a token', `https://explorer.example/token/${BOB}`, undefined],
  ['the web page of an NFT', `https://market.example/assets/ethereum/${BOB}/1`, undefined],
  [
    'the web page of an NFT with a newer path',
    `https://market.example/item/ethereum/${BOB}/1`,
    undefined,
  ],
  [
    'the web page of an exchange with a chosen token',
    `https://swap.example/#/swap?outputCurrency=${BOB}`,
    undefined,
  ],
  ['the web page of an account', `https://market.example/${BOB}/items`, 'address'],
  ['a link to pay an address', `https://pay.example/send?currency=ETH&address=${BOB}`, 'address'],
])('the kind of a scanned text: %s', (_what, text, type) => {
  expect(readScannedText(text)?.type).toBe(type);
});

// A chain named beside the address turns the text into a payment request, so that the payment
// can't go out on another chain. The amount in a link, such as "1e18", is not taken over.
test.each([
  [`eth:${BOB}`, 1],
  [`arb1:${BOB}`, 42161],
  [`eip155:8453:${BOB}`, 8453],
  [`https://wallet.example/home?safe=arb1:${BOB}`, 42161],
  [`https://wallet.example/send/${BOB}@137?value=1e18`, 137],
  [`Mine is base:${BOB}.`, 8453],
])('%s is paid only on chain %i', (text, chainId) => {
  const payload = { address: BOB, chainId, parameters: {} };
  expect(readScannedText(text)).toEqual({ type: 'erc681', payload });
});

const read = (text: string) => readPaymentRequest(parseERC681URL(text));
/**
 * Reduces a payment to the values that matter, so that the expectations stay short.
 */
const facts = ({ token, recipient, amount }: Payment) => [
  token.chainId,
  token.symbol,
  recipient,
  amount,
];

test('reads the chain, token, recipient and amount of a payment request', async () => {
  expect(facts(await read(COINS))).toEqual([2020, 'KEL', BOB, '1500.0']);
  expect(facts(await read(TOKENS))).toEqual([2020, 'FUSD', BOB, '12.5']);
  // Hexadecimal amounts are read, too: 0x10 is 16 of the smallest unit, which has 18 decimals.
  expect(facts(await read(`ethereum:${BOB}@2020?value=0x10`))).toEqual([
    2020,
    'KEL',
    BOB,
    '0.000000000000000016',
  ]);
  // Powers of ten are valid if the result is a whole number: 1.5e21 is 1500 coins. The `gas`
  // parameter doesn't disturb the reading.
  const inPowers = `ethereum:${BOB}@2020?gas=21000&value=1.5e21`;
  expect(facts(await read(inPowers))).toEqual([2020, 'KEL', BOB, '1500.0']);
  // The first digit that the user types replaces the 0.
  expect(facts(await read(`ethereum:${BOB}@2020`))).toEqual([2020, 'KEL', BOB, '0']);
});

// Each case changes one part of a valid request, so the message can be traced to that part. In the
// last one, the token's contract is an address that isn't a token of the account.
test.each([
  ['QR code expired', TOKENS.replace('expiry=0', 'expiry=1')],
  ['Invalid chainId', TOKENS.replace('@2020', '')],
  ['ChainId 12345 not supported', TOKENS.replace('@2020', '@12345')],
  ['Ethereum Mainnet is not active. Please turn it on in Settings', TOKENS.replace('@2020', '@1')],
  ['Invalid functionName', TOKENS.replace('/transfer', '/approve')],
  ['Missing uint256 parameter', TOKENS.replace('uint256', 'value')],
  ['Missing address in parameters', TOKENS.replace(BOB, '')],
  ['Invalid address', TOKENS.replace(BOB, BOB.replace('C', 'c'))],
  ['Invalid address', COINS.replace(BOB, 'bob.kel')],
  ['Invalid address', COINS.replace(BOB, NativeTokenAddress)],
  ['Invalid amount', TOKENS.replace('12500000', '12.5')],
  ['Invalid amount', TOKENS.replace('12500000', '-1')],
  ['Invalid amount', TOKENS.replace('12500000', '1e999999999')],
  ['Insufficient balance', TOKENS.replace(FUSD, BOB)],
])('rejects with "%s": %s', async (answer, text) => {
  // An `Error` object is compared by its whole message. A string would also match a part of a
  // longer message.
  await expect(read(text)).rejects.toThrow(new Error(answer));
});

test('pays only on the chain of the payment request', async () => {
  const request = COINS.replace('@2020', '@1');
  store.dispatch(setActiveChainConfigIds(['2020', '1']));
  expect(facts(await read(request))).toEqual([1, 'ETH', BOB, '1500.0']);
  expect(facts(await read(COINS))).toEqual([2020, 'KEL', BOB, '1500.0']);
  // In single chain mode, chain 1 is refused although it is still among the active chains.
  store.dispatch(setSingleChainModeEnabled(true));
  await expect(read(request)).rejects.toThrow('Ethereum Mainnet is not active');
  // The store is shared, so both settings are put back for the tests that follow.
  store.dispatch(setSingleChainModeEnabled(false));
  store.dispatch(setActiveChainConfigIds(['2020']));
});

const SEEDS = [BOB, FUSD, `kestrel:${ALICE.slice(2)}`, PRIVATE_KEY, PHRASE, COINS, TOKENS];
/**
 * Contains single characters, fragments of requests and the whole seeds, so that a change can be a
 * typing error or join two complete texts.
 */
const PIECES = [...'0aFx @?/&=.%-', '0x', 'value=', 'uint256=', 'address=', '@1', ...SEEDS];

/** Yields texts that are cut, joined and mistyped at random, but the same in each run. */
function* generateTexts(count: number) {
  let state = 1;
  const draw = (below: number) => {
    // A multiplicative generator modulo a prime. The state never becomes 0, and the product stays
    // below 2^53, so the numbers are exact and the same in each run.
    state = (state * 48271) % 2147483647;
    return state % below;
  };
  const take = (from: string[]) => from[draw(from.length)] ?? '';
  for (let made = 0; made < count; made += 1) {
    let text = take(SEEDS);
    for (let changes = 1 + draw(3); changes > 0; changes -= 1) {
      const place = draw(text.length + 1);
      // Inserts a piece and drops 0 to 2 of the characters after it, so a change can be an
      // insertion or a replacement.
      text = text.slice(0, place) + take(PIECES) + text.slice(place + draw(3));
    }
    yield text;
  }
}

/** Whether the text contains everything about a payment, each part in the right place. */
function asksFor(text: string, { token, recipient, amount }: Payment): boolean {
  if (!/ethereum:\S/.test(text)) {
    const isNamed = new RegExp(`${recipient}@0*${token.chainId}`).test(text);
    return isNamed && token.isNative === true && amount === '0';
  }
  // Just the first "?" separates the query. Later ones belong to it and are put back.
  const [target, ...query] = text.trim().split('?');
  const asked = new URLSearchParams(query.join('?'));
  // The last of several amounts counts, as in the parser. Missing native coins mean 0, but a
  // missing token amount matches nothing.
  const raw = token.isNative ? (asked.getAll('value').at(-1) ?? 0) : asked.getAll('uint256').at(-1);
  // "ethereum:" has 9 characters and an address 42, so the recipient of coins ends before position
  // 51. It is compared with its exact capitals, unlike the target below.
  const payee = token.isNative ? target?.slice(9, 51) : asked.getAll('address').at(-1);
  const place = `ethereum:${token.isNative ? recipient : token.address}@${token.chainId}`;
  return (
    target?.toLowerCase() === `${place}${token.isNative ? '' : '/transfer'}`.toLowerCase() &&
    payee === recipient &&
    new BigNumber(amount).shiftedBy(token.decimals ?? 0).eq(raw ?? '')
  );
}

test('random texts open a payment only for an address or a valid request', async () => {
  const opened = { address: 0, request: 0 };
  const wrong: string[] = [];
  for (const text of generateTexts(100_000)) {
    const code = readScannedText(text);
    if (code?.type === 'address') {
      opened.address += 1;
      const words = text.split(/[^0-9a-zA-Z]+/);
      // The address must stand in the text as a whole word, with the same capitals. Otherwise it
      // could have been cut out of a longer number, such as a private key.
      const isThere = words.some(word => word.replace(/^0x/, '') === code.payload.slice(2));
      if (!isThere || !isAddress(code.payload)) wrong.push(text);
    } else if (code?.type === 'erc681') {
      // A refused request opens nothing, so it is not an error here.
      const payment = await readPaymentRequest(code.payload).catch(() => undefined);
      if (!payment) continue;
      opened.request += 1;
      if (!asksFor(text, payment)) wrong.push(text);
    }
  }
  // The texts are collected rather than checked one by one, so that a failure shows them together.
  expect(wrong).toEqual([]);
  // Without this, the test would also pass if no text opened a payment.
  expect(Math.min(opened.address, opened.request)).toBeGreaterThan(500);
});
