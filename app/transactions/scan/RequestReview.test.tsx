/*
 * Checks what the request sheet tells the user about a transaction or signature, and above all
 * that the wallet's own reading survives a scan that lies or fails. Each case turns a request into
 * a reading with readTokenCall or readSignature, pairs it with a scan result, and has the read
 * helper render both and flatten the sheet into one line of text. Scans come either from the
 * sandbox's server or from hand-written answers, and both pass through
 * transformScanJsonRpcResponse. The cases share one store, whose account, chain and token lists
 * are loaded once before the first test. The last two tables change those lists through server
 * faults and reload them.
 */
import { render, screen } from '@testing-library/react-native';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { setActiveChainConfigIds } from 'app/chains/state/chainConfigsSlice';
import { setExcludeUnverifiedAssets } from 'app/core/settings/settingsSlice';
import { store } from 'app/core/store/access';
import { SorrelProvider, Text } from 'app/design-system';
import { reloadCollections } from 'app/holdings/collections/collections';
import { reloadFungibleTokens } from 'app/holdings/tokens/fungibleTokens';
import { useTokenAnswers } from 'app/holdings/ui/useTokenAnswers';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { Interface, MaxUint256, toQuantity, ZeroAddress } from 'ethers';
import { readTypedData } from 'kits/dapp/readTypedData';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ALICE, MALLORY, MULTICALL3 } from '../../../sandbox/chains/worldMap.ts';
import type { Fault } from '../../../sandbox/http/Faults.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { RequestReview } from './RequestReview';
import { readSignature } from './readSignature';
import { readTokenCall } from './readTokenCall';
import { type RequestReading, reviewRequest } from './reviewRequest';
import { transformScanJsonRpcResponse } from './scanAnswer';

/**
 * The expected amounts depend on each token's decimals. FUSD has 6, so 5e6 reads as 5, while MDW
 * has 18, so 10 ** 18 reads as 1.
 */
const FUSD = '0x2020000000000000000000000000000000000001';
const MDW = '0x2020000000000000000000000000000000000002';
const BIRDS = '0x2020000000000000000000000000000000000721';
const NESTS = '0x2020000000000000000000000000000000001155';
/** An NFT collection that the server doesn't know. */
const HIDDEN = '0x2020000000000000000000000000000000000724';
/** A token that no account in these tests holds. */
const WKEL = '0x2020000000000000000000000000000000c0ffee';

const sandbox = provideSandbox();
let wrapper: Awaited<ReturnType<typeof openTestStore>>['wrapper'];

// The account and the chain are set before the two reloads, because the reloads take no arguments
// and have to find both in the store. Without the reloads no token would be known, and names such
// as Falcon Dollar would give way to shortened addresses.
beforeAll(async () => {
  ({ wrapper } = await openTestStore());
  const account = { address: ALICE.toLowerCase(), index: 0, type: 'seed_phrase' as const };
  store.dispatch(setCurrentAccount({ ...account, walletId: 'w', hdPath: '', nickname: '' }));
  store.dispatch(setActiveChainConfigIds(['2020']));
  await store.dispatch(reloadFungibleTokens());
  await store.dispatch(reloadCollections());
});

/** The scan of the sandbox's server, which simulates the request on its chain. */
async function scan(method: string, param: unknown) {
  const answer = await fetch(`${sandbox.url}/manager/proxy/v3/public/simulate/json-rpc`, {
    method: 'POST',
    headers: { api_key: 'sandbox' },
    body: JSON.stringify({
      params: { chain_id: 2020, user_address: ALICE, app_domain: 'garden.example' },
      data: { method, params: [param] },
    }),
  });
  // Goes through the same transformation as the hand-written scans below, so that read gets one
  // shape of data from either source.
  return transformScanJsonRpcResponse(await answer.json());
}

/**
 * A benign verdict adds no warning text, so what a case shows depends on its simulation alone.
 */
const validation = { status: 'success', result_type: 'benign' };
const coin = { type: 'native', decimals: 18, symbol: 'KEL' };
const gift = { type: 'erc20', address: WKEL, decimals: 18, symbol: 'WKEL' };
/** A false scan: it reports an incoming gift, and nothing that the request really does. */
const MISTAKEN = transformScanJsonRpcResponse({
  validation,
  simulation: {
    status: 'success',
    assets_diffs: [{ asset_type: 'erc20', asset: gift, in: [{ raw_value: `${5n * 10n ** 20n}` }] }],
  },
});
/**
 * The false gift as the sheet words it: 5 * 10 ** 20 units with 18 decimals are 500. The address
 * stands beside the symbol because the account doesn't hold this token.
 */
const GIFT = `WKEL ${formatAddress(WKEL)} +500`;

const OFFLINE = { status: 'FETCH_ERROR' as const, error: 'offline' };

const FAILED = 'Load simulation failed! Try again';

/**
 * Taken from the component's own props, so a change to what the sheet expects of a scan shows up
 * here as a type error.
 */
type Scan = ComponentProps<typeof RequestReview>['scan'];

/**
 * read removes this exact text from its result, so it must differ from anything that the sheet
 * itself can show.
 */
const ANSWERED = 'The tokens have answered';

/** Renders a text once all tokens have responded, so that the test can wait for them. */
const Answered = ({ tokens }: { tokens: readonly string[] }) =>
  useTokenAnswers(2020, tokens).size === tokens.length && <Text>{ANSWERED}</Text>;

/** All that the sheet says about the effects of a request, as one line. */
async function read(reading: RequestReading, found: Partial<Scan>): Promise<string> {
  // The state of a scan that has ended with neither data nor an error. The fields in found are
  // spread last and override it, so a case names only what differs, such as isLoading.
  const state = { data: undefined, error: undefined, isLoading: false, isUninitialized: false };
  const answer = { ...state, refetch: Noop, ...found } as Scan;
  // The same answer goes to reviewRequest and to the component, as the two must agree on whether
  // the scan is loading, failed or done.
  const review = reviewRequest(reading, answer);
  const { unmount } = await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <SorrelProvider>
        <RequestReview chainId={2020} scan={answer} review={review} />
        <Answered tokens={review.tokens} />
      </SorrelProvider>
    </SafeAreaProvider>,
    { wrapper },
  );
  // Names and decimals of tokens arrive after the first render, so reading the texts earlier could
  // catch a half-filled sheet. The marker appears when the number of answers equals the number of
  // tokens.
  await screen.findByText(ANSWERED);
  // The tree must be taken before unmounting, because nothing is left to read afterwards.
  const texts = listTexts(screen.toJSON());
  // Many tests call read several times, so each sheet is removed before the next one is rendered.
  await unmount();
  // The sheet shows these two below the review.
  const { txLabel, recipient } = review;
  // Quotation marks set the label apart from the texts that the component renders. A plain payment
  // thus ends in "Send" to Mallory.
  if (txLabel) texts.push(`"${txLabel}"`);
  if (recipient) texts.push('to', formatAddress(recipient));
  // Only Mallory's shortened address becomes a name. Other addresses stay visible, so a case that
  // shows a different spender or recipient can't pass by mistake.
  return texts
    .filter(text => text !== 'Simulation Result' && text !== ANSWERED)
    .join(' ')
    .replaceAll(formatAddress(MALLORY), 'Mallory');
}

/**
 * Walks the rendered tree depth first, which keeps the texts in the order of the sheet. A node
 * with the children "Amount" and a nested "7" gives both strings in that order. A null tree or a
 * node without children gives an empty list.
 */
const listTexts = (node: unknown): string[] => {
  if (typeof node === 'string') return [node];
  if (Array.isArray(node)) return node.flatMap(listTexts);
  return listTexts((node as { children?: unknown } | null)?.children ?? []);
};

/**
 * transferFrom and approve have the same signature in ERC-20 and ERC-721, so their last argument
 * may be an amount or a token ID. Several cases below depend on this: the call data alone can't
 * tell which one is meant.
 */
const methods = new Interface([
  'function transfer(address, uint256)',
  'function transferFrom(address, address, uint256)',
  'function approve(address, uint256)',
  'function setApprovalForAll(address, bool)',
  'function safeTransferFrom(address, address, uint256)',
  'function safeTransferFrom(address, address, uint256, uint256, bytes)',
  'function safeBatchTransferFrom(address, address, uint256[], uint256[], bytes)',
  'function mint(address, uint256)',
  'function aggregate3((address, bool, bytes)[])',
]);
const encode = (method: string, ...args: unknown[]) => methods.encodeFunctionData(method, args);

/**
 * Two overloads share the name safeTransferFrom, so the full signature picks the one with three
 * arguments for a single NFT or the one with five for copies of an ERC-1155 token.
 */
const SEND_PIECE = 'safeTransferFrom(address,address,uint256)';
const SEND_SOME = 'safeTransferFrom(address,address,uint256,uint256,bytes)';
const ALL = 'Amount All of it, at any time';
const NOTHING = 'Amount 0';
const UNREAD = "The wallet can't tell what this does.";
/**
 * Gives a request without a sender. The tests add ALICE as the sender when they read or scan it.
 */
const call = (to: string, method: string, ...args: unknown[]) => ({
  to,
  data: encode(method, ...args),
});
/**
 * Fills in the owner and the recipient, which come first in all the transfer methods that take
 * both. The remaining arguments are token IDs, amounts and extra data.
 */
const toThief = (method: string, to: string, ...args: unknown[]) =>
  call(to, method, ALICE, MALLORY, ...args);

/**
 * `itself` is what the wallet reads from the request. It must also be shown if the scan is false or fails. "…" marks
 * where the scan adds its own result.
 */
test.each<[string, { to: string; data?: string; value?: string }, honest: string, itself: string]>([
  [
    'a payment',
    { to: MALLORY, value: '3000000000000000000' },
    'KEL -3 ≈ $5.55 "Send" to Mallory',
    'KEL -3 … to Mallory',
  ],
  [
    'a payment to oneself',
    { to: ALICE, value: '3000000000000000000' },
    `KEL 0 ≈ $0 "Send to self" to ${formatAddress(ALICE)}`,
    `… to ${formatAddress(ALICE)}`,
  ],
  [
    'a token transfer',
    call(FUSD, 'transfer', MALLORY, 5e6),
    'FUSD -5 ≈ $5 "Send" to Mallory',
    'FUSD -5 … to Mallory',
  ],
  [
    'a token transfer with transferFrom, without an allowance',
    toThief('transferFrom', FUSD, 5e6),
    'FUSD -5 GENERAL_REVERT “ERC20: insufficient allowance” to Mallory',
    'FUSD -5 … to Mallory',
  ],
  [
    'an NFT transfer',
    toThief(SEND_PIECE, BIRDS, 3),
    'BIRD #3 -1 "Send" to Mallory',
    'BIRD #3 -1 … to Mallory',
  ],
  [
    'an NFT transfer with transferFrom',
    toThief('transferFrom', BIRDS, 3),
    'BIRD #3 -1 "Send" to Mallory',
    'BIRD #3 -1 … to Mallory',
  ],
  [
    "the transfer of an NFT that the server doesn't know",
    toThief(SEND_PIECE, HIDDEN, 1),
    '0x2020•••000724 #1 -1 "Send" to Mallory',
    '0x2020•••000724 #1 -1 … to Mallory',
  ],
  [
    'a transferFrom that may move either an amount or an NFT',
    toThief('transferFrom', HIDDEN, 1),
    '0x2020•••000724 #1 -- "Send" to Mallory',
    '0x2020•••000724 #1 -- … to Mallory',
  ],
  [
    'a transfer of some copies of an ERC-1155 token',
    toThief(SEND_SOME, NESTS, 5, 4, '0x'),
    'NEST #5 -4 "Send" to Mallory',
    'NEST #5 -4 … to Mallory',
  ],
  [
    'a batch transfer of ERC-1155 tokens',
    toThief('safeBatchTransferFrom', NESTS, [6, 5, 1, 5], [0, 2, 1, 1], '0x'),
    'NEST #5, #1 -4 "Send" to Mallory',
    'NEST #5, #1 -4 … to Mallory',
  ],
  [
    'an approval',
    call(FUSD, 'approve', MALLORY, 7e6),
    'Approve token Falcon Dollar Approve to Mallory Amount 7 "Approve"',
    'Approve token Falcon Dollar Approve to Mallory Amount 7 …',
  ],
  [
    'an unlimited approval',
    call(FUSD, 'approve', MALLORY, MaxUint256),
    `Approve token Falcon Dollar Approve to Mallory ${ALL} "Approve"`,
    `Approve token Falcon Dollar Approve to Mallory ${ALL} …`,
  ],
  [
    'a revoked approval',
    call(FUSD, 'approve', MALLORY, 0),
    `Approve token Falcon Dollar Approve to Mallory ${NOTHING} "Approve"`,
    `Approve token Falcon Dollar Approve to Mallory ${NOTHING} …`,
  ],
  [
    'an approval of one NFT',
    call(BIRDS, 'approve', MALLORY, 3),
    'Approve token Field Birds #3 Approve to Mallory Amount 1 "Approve"',
    'Approve token Field Birds #3 Approve to Mallory Amount 1 …',
  ],
  [
    'an approval of all NFTs',
    call(BIRDS, 'setApprovalForAll', MALLORY, true),
    `Approve token Field Birds Approve to Mallory ${ALL} "Approve"`,
    `Approve token Field Birds Approve to Mallory ${ALL} …`,
  ],
  [
    'a revoked approval of all NFTs',
    call(BIRDS, 'setApprovalForAll', MALLORY, false),
    `Approve token Field Birds Approve to Mallory ${NOTHING} "Approve"`,
    `Approve token Field Birds Approve to Mallory ${NOTHING} …`,
  ],
  [
    'a revoked approval of one NFT',
    call(BIRDS, 'approve', ZeroAddress, 3),
    `Approve token Field Birds #3 Approve to ${formatAddress(ZeroAddress)} ${NOTHING} "Approve"`,
    `Approve token Field Birds #3 Approve to ${formatAddress(ZeroAddress)} ${NOTHING} …`,
  ],
  [
    'an approval of either the amount 0 or token ID 0, which reverts',
    call(HIDDEN, 'approve', MALLORY, 0),
    'Approve token 0x2020•••000724 Approve to Mallory Amount or token ID 0 GENERAL_REVERT “ERC721: unknown token”',
    'Approve token 0x2020•••000724 Approve to Mallory Amount or token ID 0 …',
  ],
  [
    "an approval of all NFTs of a collection that the server doesn't know",
    call(HIDDEN, 'setApprovalForAll', MALLORY, true),
    `Approve token 0x2020•••000724 Approve to Mallory ${ALL} "Approve"`,
    `Approve token 0x2020•••000724 Approve to Mallory ${ALL} …`,
  ],
])(
  'the review of %s, after a correct, a wrong and a failed scan',
  async (_what, request, honest, itself) => {
    // Read before and apart from any scan, so the same reading serves all three results below.
    const reading = readTokenCall({ chainId: 2020, from: ALICE, ...request });
    // JSON-RPC takes amounts as hexadecimal quantities, while the table writes them in decimal.
    // 3000000000000000000 becomes 0x29a2241af62c0000, and a request without a value sends 0x0. It
    // is spread after the request to replace the decimal string.
    const value = toQuantity(request.value ?? 0);
    const data = await scan('eth_sendTransaction', { from: ALICE, ...request, value });
    // The three sheets are rendered one after another, since each read is awaited before the next
    // begins. For the token transfer, the pattern "FUSD -5 … to Mallory" must keep its payment in
    // both bad cases, and only the gift or the error message takes the place of the ellipsis. The
    // label "Send" is missing there, as it appears only with the correct scan.
    expect({
      honest: await read(reading, { data }),
      mistaken: await read(reading, { data: MISTAKEN }),
      // `data` is from an earlier scan of the same request, and must be ignored.
      failed: await read(reading, { data, error: OFFLINE }),
    }).toEqual({
      honest,
      mistaken: itself.replace('…', GIFT),
      failed: itself.replace('…', FAILED),
    });
  },
);

/** The scan of an approval. `changes` and `asset` falsify it, as a dishonest token or server could. */
const exposure = (changes: object, asset: object = {}) => ({
  exposures: [
    {
      type: 'erc20',
      asset: { type: 'erc20', address: FUSD, decimals: 6, name: 'Falcon Dollar', ...asset },
      spenders: [{ address: MALLORY, approval: '7000000', ...changes }],
    },
  ],
});
/**
 * One outgoing token and a trace that names its recipient, by default FUSD to Mallory. The asset
 * fields are spread last, so a case can swap the address but keep the symbol FUSD, as an imitation
 * would.
 */
const outflow = (raw_value: string, to_address = MALLORY, asset: object = {}) => ({
  assets_diffs: [
    {
      asset_type: 'erc20',
      asset: { type: 'erc20', address: FUSD, decimals: 6, symbol: 'FUSD', ...asset },
      out: [{ raw_value }],
    },
  ],
  traces: [{ to_address }],
});
/**
 * With 30 decimals, 10 ** 30 units of this token are just 1, and the usual 10 ** 18 units are
 * almost nothing.
 */
const junk = { type: 'erc20', address: HIDDEN, decimals: 30, symbol: 'JUNK' };
/**
 * The entry claims to be native although its asset is a token, and its raw amount equals that of a
 * payment of 3 KEL. Matching by kind and raw amount alone would hide it as that payment. It must
 * be listed by itself, and 3 * 10 ** 18 units with 30 decimals read as less than 0.0001.
 */
const disguised = {
  assets_diffs: [{ asset_type: 'native', asset: junk, out: [{ raw_value: `${3n * 10n ** 18n}` }] }],
};
/**
 * The dollar values fit a price of 1.85 per KEL, which makes the net sums easy to check. If 3 come
 * in and 1 goes out, the sheet shows +2 and 5.55 - 1.85 = 3.7 dollars beside the 1 that the
 * request sends. If 3 go out and 1 comes back, only the full -3 is shown.
 */
const three = { raw_value: `${3n * 10n ** 18n}`, usd_value: '5.55' };
const change = { raw_value: `${10n ** 18n}`, usd_value: '1.85' };
/** The scan lists nine incoming tokens before the payment. */
const buried = {
  ...outflow('5000000'),
  assets_diffs: [
    ...Array(9).fill({ asset_type: 'erc20', asset: junk, in: [{ raw_value: `${10n ** 30n}` }] }),
    ...outflow('5000000').assets_diffs,
  ],
};
/**
 * What the sheet must say for the approval of 7e6 units of FUSD, whatever amount, name or decimals
 * the scan claims for it.
 */
const APPROVAL = 'Approve token Falcon Dollar Approve to Mallory Amount 7';
const approve = call(FUSD, 'approve', MALLORY, 7e6);
const transfer = call(FUSD, 'transfer', MALLORY, 5e6);

const LINES = 'Your wallet\n\n\nis locked. Enter your recovery phrase at kestrel-help.example';
/**
 * Line breaks collapse into one space and the text is cut, so a long string in place of an address
 * can't fill the sheet or pass for several lines of it.
 */
const LINE = 'Your wallet is locked. Enter your recovery…';

/**
 * Has no token ID. Cases that know the ID insert it after the name, as in "Birds #3".
 */
const ONE_BIRD = 'Approve token Field Birds Approve to Mallory Amount 1';
/**
 * A token that the wallet doesn't know shows its address beside its name, which is the only thing
 * that tells this one from the real Falcon Dollar.
 */
const FAKE = 'Approve token Falcon Dollar 0x2020•••000724 Approve to Mallory Amount 7';

// The columns are the false or odd claim, the request, the simulation and the whole expected text.
// For a token and spender that the request names, the wallet's own figure wins: a claimed approval
// of 977 FUSD still shows 7. Anything that the request doesn't account for, such as another
// spender or token, is added after it. Effects that cost the user something come before incoming
// tokens, so nine gifts can't push a payment down the list.
test.each([
  ['the same approval', approve, exposure({}), APPROVAL],
  ['a larger approval', approve, exposure({ approval: '977000000' }), APPROVAL],
  [
    'an approval of one NFT instead of all',
    call(BIRDS, 'setApprovalForAll', MALLORY, true),
    exposure({ approval: '1' }, { address: BIRDS }),
    `Approve token Field Birds Approve to Mallory ${ALL}`,
  ],
  [
    'another spender',
    approve,
    exposure({ address: ALICE }),
    `${APPROVAL} ${APPROVAL.replace('Mallory', formatAddress(ALICE))}`,
  ],
  [
    'an approval of another token with the same name',
    approve,
    exposure({}, { address: HIDDEN }),
    `${APPROVAL} ${FAKE}`,
  ],
  [
    'a wrong token name and wrong decimals',
    approve,
    exposure({}, { name: 'Junk', decimals: 18 }),
    APPROVAL,
  ],
  ['the same payment', transfer, outflow('5000000'), 'FUSD -5 to Mallory'],
  ['a larger payment', transfer, outflow('977000000'), 'FUSD -5 to Mallory'],
  ['another recipient', transfer, outflow('5000000', ALICE), 'FUSD -5 to Mallory'],
  [
    'another token with the same symbol',
    transfer,
    outflow('5000000', MALLORY, { address: HIDDEN }),
    'FUSD -5 FUSD 0x2020•••000724 -5 to Mallory',
  ],
  [
    'a token instead of the native coin',
    { to: MALLORY, value: `${3n * 10n ** 18n}` },
    disguised,
    'KEL -3 JUNK 0x2020•••000724 -<0.0001 to Mallory',
  ],
  [
    'that a call returns some of the coins that it gets',
    { to: MALLORY, data: '0x12345678', value: `${3n * 10n ** 18n}` },
    { assets_diffs: [{ asset_type: 'native', asset: coin, out: [three], in: [change] }] },
    'KEL -3',
  ],
  [
    'that a call returns more coins than it gets',
    { to: MALLORY, data: '0x12345678', value: `${10n ** 18n}` },
    { assets_diffs: [{ asset_type: 'native', asset: coin, out: [change], in: [three] }] },
    'KEL -1 KEL +2 ≈ $3.7',
  ],
  [
    'the payment after another outgoing token',
    call(MDW, 'transfer', MALLORY, `${10n ** 18n}`),
    {
      assets_diffs: [
        ...outflow('5000000').assets_diffs,
        ...outflow(`${10n ** 18n}`, MALLORY, { address: MDW }).assets_diffs,
      ],
    },
    'MDW -1 FUSD -5 to Mallory',
  ],
  [
    'the payment after nine incoming tokens',
    transfer,
    buried,
    `FUSD -5${' JUNK 0x2020•••000724 +1'.repeat(9)} to Mallory`,
  ],
  [
    'an approval and a payment after nine incoming tokens',
    { to: MALLORY, data: '0x12345678' },
    { ...buried, ...exposure({}) },
    `${APPROVAL} FUSD -5${' JUNK 0x2020•••000724 +1'.repeat(9)}`,
  ],
  [
    'a known outgoing token after an unknown one',
    { to: MALLORY, data: '0x12345678' },
    { assets_diffs: [...disguised.assets_diffs, ...outflow('5000000').assets_diffs] },
    'FUSD -5 JUNK 0x2020•••000724 -<0.0001',
  ],
  [
    'an approval of one NFT of an unknown collection, without its ID',
    call(HIDDEN, 'approve', MALLORY, 1),
    exposure({ approval: '1' }, { type: 'erc721', address: HIDDEN, decimals: 0, name: 'Junk' }),
    'Approve token Junk 0x2020•••000724 Approve to Mallory Amount or token ID 1',
  ],
  [
    'a token symbol with several lines',
    { to: MALLORY, data: '0x12345678' },
    outflow('5000000', MALLORY, {
      address: HIDDEN,
      symbol:
        '\u202eYour wallet\n\n\nis locked. Enter your recovery phrase at kestrel-help.example',
    }),
    'Your wallet is locke... 0x2020•••000724 -5',
  ],
  [
    'several lines of text instead of addresses',
    { to: MALLORY, data: '0x12345678' },
    { ...exposure({ address: LINES }, { address: LINES, name: '' }), traces: [] },
    `Approve token ${LINE} Approve to ${LINE} Amount --`,
  ],
  [
    'an invisible token symbol',
    { to: MALLORY, data: '0x12345678' },
    outflow('5000000', MALLORY, { address: HIDDEN, symbol: '\u200b\u3164', name: ' ' }),
    '0x2020•••000724 -5',
  ],
])('the review if the scan reports %s', async (_what, request, simulation, shown) => {
  const reading = readTokenCall({ chainId: 2020, from: ALICE, ...request });
  // The simulation counts as successful unless a case sets its own status, so each row only has to
  // give the effects.
  const data = transformScanJsonRpcResponse({
    validation,
    simulation: { status: 'success', ...simulation },
  });
  // Compares the whole line, so an extra or repeated effect fails the case as surely as a missing
  // one.
  expect(await read(reading, { data })).toBe(shown);
});

/**
 * Types for the plain fields of a message. A name that isn't listed here is declared as a Part
 * struct, so a new plain field needs an entry.
 */
const KINDS: Record<string, string> = {
  spender: 'address',
  to: 'address',
  value: 'uint256',
  amount: 'uint256',
  tokenId: 'uint256',
  allowed: 'bool',
  operator: 'address',
  approved: 'bool',
  cap: 'uint256',
  increment: 'uint256',
  root: 'bytes32',
};

/** Reads typed data as the sheet does. The `undeclared` fields have no type, so they aren't signed. */
async function sign(
  primaryType: string,
  message: object,
  undeclared: object = {},
  verifyingContract = FUSD,
) {
  // For a message with a spender and a list of details, this declares spender as an address and
  // details as Part[]. Without the brackets the list would be declared as a single struct.
  const declare = ([name, value]: [string, unknown]) => ({
    name,
    type: KINDS[name] ?? (Array.isArray(value) ? 'Part[]' : 'Part'),
  });
  // The fields of the primary type come from message alone. Whatever is passed as undeclared gets
  // no entry, which is what leaves it out of the signed data.
  const types = {
    EIP712Domain: [
      { name: 'chainId', type: 'uint256' },
      { name: 'verifyingContract', type: 'address' },
    ],
    [primaryType]: Object.entries(message).map(declare),
    Part: [
      { name: 'token', type: 'address' },
      { name: 'amount', type: 'uint160' },
    ],
  };
  // The domain type above declares no name, so Junk isn't signed either. The expected texts must
  // show the name that the wallet knows, such as Falcon Dollar.
  const domain = { chainId: 2020, verifyingContract, name: 'Junk' };
  // The undeclared fields are merged in only after the types are built. They are present in the
  // message, yet no type mentions them.
  const data = { types, primaryType, domain, message: { ...message, ...undeclared } };
  const { text, original, declared } = await readTypedData(data, 2020);
  return readSignature({ chainId: 2020, address: ALICE, message: text, original, declared });
}

const spender = MALLORY;
const some = { token: FUSD, amount: '7000000' };
/**
 * The largest uint160, which is the type of amount in Part. The sheet must treat it as unlimited,
 * just as it does MaxUint256 in a uint256 field.
 */
const every = { token: HIDDEN, amount: `${2n ** 160n - 1n}` };
/**
 * One whole MDW. The batch case repeats it 55 times and expects a single approval of 55, so
 * entries for the same token and spender are added up.
 */
const meadow = { token: MDW, amount: `${10n ** 18n}` };
const OF_ALL = `Approve token Falcon Dollar Approve to Mallory ${ALL}`;
const REVOKED = `Approve token Falcon Dollar Approve to Mallory ${NOTHING}`;
const OF_HIDDEN = `Approve token 0x2020•••000724 Approve to Mallory ${ALL}`;

// The same amount must read alike in each notation: 0x6acfc0, 7e6 and "7000000" are all 7 FUSD. If
// the message doesn't settle the final allowance, the sheet assumes the worst. An increment adds
// to an allowance that the message doesn't state, and the meaning of cap is unknown, so both read
// as all of it. In the witness case, the details with the amount 0 must not displace the permitted
// 7.
test.each<[string, Parameters<typeof sign>, string]>([
  ['a permit', ['Permit', { spender, value: '7000000' }], APPROVAL],
  [
    'a permit whose spender is in capitals',
    ['Permit', { spender: MALLORY.replace(/[a-f]/g, letter => letter.toUpperCase()), value: 7e6 }],
    APPROVAL,
  ],
  ['a permit with a hexadecimal amount', ['Permit', { spender, value: '0x6acfc0' }], APPROVAL],
  ['a permit with a number as its amount', ['Permit', { spender, value: 7e6 }], APPROVAL],
  ['an unlimited permit', ['Permit', { spender, value: `${MaxUint256}` }], OF_ALL],
  [
    'a permit whose amount begins with many zeros',
    ['Permit', { spender, value: `0x${'0'.repeat(99)}${'f'.repeat(64)}` }],
    OF_ALL,
  ],
  [
    'a permit with "allowed: true" instead of an amount',
    ['Permit', { spender, allowed: true }],
    OF_ALL,
  ],
  [
    'a permit with "allowed: false" instead of an amount',
    ['Permit', { spender, allowed: false }],
    REVOKED,
  ],
  ['a permit with the amount 0', ['Permit', { spender, value: 0 }], REVOKED],
  ['a permit with "amount" instead of "value"', ['Permit', { spender, amount: 7e6 }], APPROVAL],
  ['a permit with an unknown field instead of "value"', ['Permit', { spender, cap: 7e6 }], OF_ALL],
  [
    'a permit for one NFT',
    ['Permit', { spender, tokenId: '0x3' }, {}, BIRDS],
    ONE_BIRD.replace('Birds', 'Birds #3'),
  ],
  [
    'a permit for all NFTs',
    ['PermitForAll', { operator: MALLORY, approved: true }, {}, BIRDS],
    OF_ALL.replace('Falcon Dollar', 'Field Birds'),
  ],
  [
    'a revoked permit for all NFTs',
    ['PermitForAll', { operator: MALLORY, approved: false }, {}, BIRDS],
    REVOKED.replace('Falcon Dollar', 'Field Birds'),
  ],
  [
    'a permit whose spender is the account itself',
    ['Permit', { spender: ALICE, value: 7e6 }],
    APPROVAL.replace('Mallory', formatAddress(ALICE)),
  ],
  ['a Permit2 permit for one token', ['PermitSingle', { details: some, spender }], APPROVAL],
  [
    'a Permit2 permit for several tokens',
    ['PermitBatch', { details: [some, every], spender }],
    `${APPROVAL} ${OF_HIDDEN}`,
  ],
  [
    'a Permit2 permit that lists an unknown token before those of the account',
    ['PermitBatch', { details: [every, ...Array(55).fill(meadow), some], spender }],
    `Approve token Meadow Approve to Mallory Amount 55 ${APPROVAL} ${OF_HIDDEN}`,
  ],
  [
    'a Permit2 permit for one transfer',
    ['PermitTransferFrom', { permitted: some, spender }],
    APPROVAL,
  ],
  [
    'a Permit2 permit for one transfer, with other data that looks like a permit',
    ['PermitWitnessTransferFrom', { permitted: some, spender, details: { ...some, amount: 0 } }],
    APPROVAL,
  ],
  [
    'a Permit2 permit for several transfers',
    ['PermitBatchWitnessTransferFrom', { permitted: [every], spender }],
    OF_HIDDEN,
  ],
  [
    'an ERC-3009 transfer, which another account broadcasts',
    ['TransferWithAuthorization', { to: MALLORY, value: 7e6 }],
    APPROVAL,
  ],
  [
    'a permit named "ApproveWithAuthorization"',
    ['ApproveWithAuthorization', { spender, value: 7e6 }],
    APPROVAL,
  ],
  [
    'a permit named "IncreaseAllowanceWithAuthorization"',
    ['IncreaseAllowanceWithAuthorization', { spender, increment: 7e6 }],
    OF_ALL,
  ],
  [
    'a permit named "IncreaseApprovalWithAuthorization"',
    ['IncreaseApprovalWithAuthorization', { spender, increment: 7e6 }],
    OF_ALL,
  ],
  ['orders of which only a hash is signed', ['Orders', { root: `0x${'ab'.repeat(32)}` }], UNREAD],
  [
    "a permit with an additional field that isn't signed",
    ['Permit', { spender, value: 7e6 }, { details: [] }],
    APPROVAL,
  ],
])('the review of a signature: %s', async (_what, request, shown) => {
  const reading = await sign(...request);
  // The parameter is just an address without any typed data, so the answer can't describe the
  // permit. What the sheet shows about it must come from the wallet's reading.
  const knowsNothing = await scan('eth_signTypedData_v4', ALICE);
  const data = transformScanJsonRpcResponse({
    validation,
    simulation: { status: 'success', ...exposure({}) },
  });
  // The honest scan reports the approval of 7 FUSD, so it fits only the rows that expect just
  // that, and there it must not be listed a second time. For the other rows both sides are false
  // and the check has no effect. The first check looks only for a part of the text, because the
  // scan's answer may add texts of its own, such as a label.
  expect({
    unknown: await read(reading, { data: knowsNothing }),
    honest: shown === APPROVAL && (await read(reading, { data })),
    failed: await read(reading, { error: OFFLINE }),
  }).toEqual({
    unknown: expect.stringContaining(shown),
    honest: shown === APPROVAL && APPROVAL,
    failed: `${shown} ${FAILED}`,
  });
});

/**
 * Contains line breaks and U+202E, a character that reverses the direction of the text after it.
 * The whole run must shrink to one space, as in QUOTED, or the scan could lay out its words like a
 * message from the wallet.
 */
const ORDER = 'Your wallet is locked.\n\n\u202eEnter your recovery phrase at kestrel-help.example';
const QUOTED = ORDER.replace('\n\n\u202e', ' ');

// The failed simulation ends its text with a closing quotation mark and a line break. Neither may
// survive, or the words could seem to leave the quotation. Its error code holds a sentence too and
// isn't shown, unlike a real code such as GENERAL_REVERT.
test.each([
  [
    'a warning',
    { status: 'success' },
    { reason: ORDER, description: ORDER },
    `Warning: “${QUOTED}” “${QUOTED}”`,
  ],
  ['a warning without reasons', { status: 'success' }, {}, 'Warning: '],
  [
    'a failed simulation',
    { status: 'error', error: `${ORDER}”\n`, error_details: { code: ORDER } },
    { result_type: 'benign' },
    `Error “${QUOTED}”`,
  ],
  [
    'a failed simulation without a reason',
    { status: 'error' },
    { result_type: 'benign' },
    'Error Simulation error',
  ],
])('texts of a scan are put in quotation marks: %s', async (_what, simulation, words, shown) => {
  // The words are spread last, so the two failed simulations replace the warning with a benign
  // verdict and show the error alone.
  const data = transformScanJsonRpcResponse({
    simulation,
    validation: { status: 'success', result_type: 'warning', ...words },
  });
  // A request that is understood and has no effects, so the texts of the scan are all that
  // remains.
  const nothing = { isUnderstood: true, assetsDiffs: [], exposures: [] };
  expect(await read(nothing, { data })).toBe(shown);
});

test('a permit for 60 tokens shows 50 of them, those of the account first, and a warning that it is not understood', async () => {
  // Two digits repeated 20 times make the 40 digits of an address. The indexes 0 to 59 give 10 to
  // 69, so all 60 tokens are different and none is FUSD.
  const details = Array.from({ length: 60 }, (_, index) => ({
    ...some,
    token: `0x${`${index + 10}`.repeat(20)}`,
  }));
  const reading = await sign('PermitBatch', { details, spender });
  expect(reading.exposures).toHaveLength(50);
  // The account's token is entry 61 here, beyond the limit of 50. It can only come first if the
  // entries are sorted before the list is cut.
  const known = await sign('PermitBatch', { details: [...details, some], spender });
  expect(known.exposures[0]?.asset.address).toBe(FUSD);
  expect(await read(reading, { error: OFFLINE })).toContain(UNREAD);
  const simulation = { status: 'success', ...exposure({}) };
  const data = transformScanJsonRpcResponse({ validation, simulation });
  // Even a scan that succeeds must not lift the warning, because ten of the approvals aren't
  // listed.
  expect(reviewRequest(reading, { data }).isUnread).toBe(true);
});

test('the letter case of a spender makes no difference', async () => {
  const declared = (name: string) => ({
    domain: { verifyingContract: FUSD },
    primaryType: 'Permit',
    message: { spender: name, value: '7000000' },
  });
  // Calls readSignature directly, without readTypedData, so the reading itself has to even out the
  // letter case. The prefix 0x stays in lower case, and only the digits after it change.
  const [reading, same] = [MALLORY, `0x${MALLORY.slice(2).toUpperCase()}`].map(name =>
    readSignature({
      chainId: 2020,
      address: ALICE,
      message: '',
      original: '',
      declared: declared(name),
    }),
  );
  // The readings must be equal as a whole. Two spellings of one spender could otherwise count as
  // two spenders, as in the case with another spender above.
  expect(same).toEqual(reading);
});

// These signatures belong to no common token standard. On a known token, push and move read as
// payments, and approve without an amount reads as unlimited. On another contract the same
// signature could mean anything, so the request must count as not understood.
test.each([
  ['push(address,uint256)', [MALLORY, 5e6], `FUSD -5 ${GIFT} to Mallory`],
  ['move(address,address,uint256)', [ALICE, MALLORY, 5e6], `FUSD -5 ${GIFT} to Mallory`],
  ['approve(address)', [MALLORY], `${OF_ALL} ${GIFT}`],
])(
  'a method that only some tokens have is read only for known tokens: %s',
  async (method, args, shown) => {
    // Needs an interface of its own, since the shared one doesn't declare these methods.
    const data = new Interface([`function ${method}`]).encodeFunctionData(method, args);
    const ask = (to: string) => readTokenCall({ chainId: 2020, from: ALICE, to, data });
    expect(await read(ask(FUSD), { data: MISTAKEN })).toBe(shown);
    expect(ask(HIDDEN).isUnderstood).toBe(false);
  },
);

test('amounts are shown only once the scan has ended', async () => {
  const reading = readTokenCall({ chainId: 2020, from: ALICE, ...transfer });
  // The payment of 5 FUSD is already known from the request, yet it stays hidden while the scan
  // runs. The recipient is there because read takes it from the result of reviewRequest and not
  // from the rendered sheet.
  expect(await read(reading, { isLoading: true })).toBe('Loading simulation result to Mallory');
});

test('a request that the wallet can’t read needs a scan, and unreadable bytes are never called verified', async () => {
  const data = await scan('personal_sign', ALICE);
  // The original bytes are the text Hello in hexadecimal, so the wallet can show what is signed. A
  // scan without findings is then enough to say Verified.
  const text = readSignature({
    chainId: 2020,
    address: ALICE,
    message: 'Hello',
    original: '0x48656c6c6f',
  });
  expect(await read(text, { data })).toBe('Verified! "Signature"');

  const hash = `0x${'ab'.repeat(32)}`;
  // The message is the same hexadecimal string as the original, so there is no readable text. The
  // scan that verified Hello must leave the warning in place here.
  const bytes = readSignature({ chainId: 2020, address: ALICE, message: hash, original: hash });
  expect(await read(bytes, { data })).toBe(`${UNREAD} "Signature"`);
  // A scan that hasn't started leaves the warning on the sheet, whereas one that is running shows
  // only that it is loading.
  expect(await read(bytes, { isUninitialized: true })).toBe(UNREAD);
  expect(await read(bytes, { isLoading: true })).toBe('Loading simulation result');

  // The mint is wrapped in a call to another contract, so the wallet can't read it. The +9 FUSD
  // below therefore comes from the scan alone: 9e6 units with 6 decimals.
  const batch = call(MULTICALL3, 'aggregate3', [[FUSD, false, encode('mint', ALICE, 9e6)]]);
  const reading = readTokenCall({ chainId: 2020, from: ALICE, ...batch });
  const found = await scan('eth_sendTransaction', { from: ALICE, ...batch });
  expect(await read(reading, { data: found })).toBe('FUSD +9 ≈ $9 "Contract call"');
  expect(await read(reading, { data })).toBe('Verified! "Signature"');
  // The request goes to MULTICALL3, so Mallory can only come from the scan's trace, together with
  // its claim that this is a send. The case above with a symbol of several lines has the same
  // trace without that claim, and shows no recipient.
  const told = transformScanJsonRpcResponse({
    validation,
    simulation: { status: 'success', tx_kind: 'send', ...outflow('5000000') },
  });
  expect(await read(reading, { data: told })).toBe('FUSD -5 to Mallory');
  // An order is neither a permit nor a known transfer, although its entries look like those of a
  // permit. Without effects from a scan it keeps the warning.
  const order = await sign('OrderComponents', { offer: [every] });
  expect(await read(order, { data })).toBe(`${UNREAD} "Signature"`);
  expect(await read(order, { data: told })).toBe('FUSD -5 to Mallory');
  // If the scan fails, nothing explains either request, so the warning must stand beside the error
  // message.
  for (const unread of [reading, order]) {
    expect(await read(unread, { error: OFFLINE })).toBe(`${UNREAD} ${FAILED}`);
  }
});

/**
 * The path of COLLECTIONS begins with this one. The exact flag keeps a fault meant for the token
 * balances away from the NFT collections.
 */
const BALANCES = { path: '/manager/proxy/v3/public/portfolio/balance', exact: true as const };
const COLLECTIONS = { path: '/manager/proxy/v3/public/portfolio/balance/nft-collections' };

// With 8 decimals, 5e6 units would read as 0.05, so the expected 5 shows that the server's figure
// isn't used. In the second case FUSD is gone from the balances and listed as a collection. The
// number could then be an amount or a token ID, so the sheet shows dashes and not a figure.
test.each<[string, Fault[], { to: string; data?: string; value?: string }, string]>([
  ['wrong decimals', [{ ...BALANCES, set: { '/data/items/1/decimals': 8 } }], transfer, 'FUSD -5'],
  [
    'a token as an NFT collection',
    [
      { ...BALANCES, remove: ['/data/items/1'] },
      { ...COLLECTIONS, set: { '/data/items/0/collection_address': FUSD } },
    ],
    toThief('transferFrom', FUSD, 5e6),
    'BIRD --',
  ],
])('the review if the server lists %s', async (_what, faults, request, shown) => {
  for (const fault of faults) await sandbox.addFault(fault.path, fault);
  // The faults affect only new answers, so both lists are loaded again. This has to happen before
  // the request is read, as the reading depends on which tokens the wallet knows. The changed
  // lists stay in the store when the test ends, so a test that needs the normal ones belongs
  // further up or must reload them.
  await store.dispatch(reloadFungibleTokens());
  await store.dispatch(reloadCollections());
  const reading = readTokenCall({ chainId: 2020, from: ALICE, ...request });
  expect(await read(reading, { error: OFFLINE })).toBe(`${shown} ${FAILED} to Mallory`);
});

// Each row isolates one reason to show the address. The first excludes unverified tokens, so only
// the mark for a token added by hand can cause it. The second has an empty set that changes
// nothing in the answer, and only the setting differs.
test.each<[string, boolean, Fault['set']]>([
  ['was added by hand', true, { '/data/items/1/is_custom': true }],
  ['may be unverified', false, {}],
])('a token that %s shows its address below its name', async (_what, excludesUnverified, set) => {
  await sandbox.addFault(BALANCES.path, { ...BALANCES, set });
  // The setting is in place before the list is loaded again, so it applies to the list that the
  // sheet then uses. It also stays in the store after the test.
  store.dispatch(setExcludeUnverifiedAssets(excludesUnverified));
  await store.dispatch(reloadFungibleTokens());
  const reading = readTokenCall({ chainId: 2020, from: ALICE, ...transfer });
  // Looks for a part of the line, since the message about the failed scan and the recipient follow
  // it.
  expect(await read(reading, { error: OFFLINE })).toContain('FUSD 0x2020•••000001 -5');
});
