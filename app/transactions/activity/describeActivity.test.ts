/*
 * Checks how an activity is worded and pictured for the user, from the server's record to the
 * final texts. Each case gives the wire fields that differ from a plain call by the account, and
 * the expected result of five functions. The records go through `$activity` first, so amounts,
 * missing fields and untrusted texts are tested as the schema leaves them.
 */
import { $activity, type ActivityWire } from './ActivityRecord';
import {
  type ActivityParty,
  describeParties,
  getLogos,
  listParties,
  nameActivity,
  nameKind,
} from './describeActivity';

/**
 * Has mixed case on purpose: the records name the owner in lower case, and the two must still
 * count as the same account.
 */
const ME = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const BOB = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
const EVE = '0x3C44CdDdB6a900fa2b585dd299e03d12FA4293BC';
/**
 * A token transfer is a call to the token's contract, so `to_address` holds this address while the
 * recipient is in the transfer. The first token case would fail if the contract were shown as the
 * recipient.
 */
const TOKEN = '0x5FbDB2315678afecb367f032d93F642f64180aa3';
const WETH = '0x2020000000000000000000000000000000000003';

/**
 * With 18 decimals, the raw value 1500000000000000000 is written as 1.5, and 1 as
 * 0.000000000000000001, without an exponent.
 */
const kel = { token_standard: 'native', symbol: 'KEL', logo: 'https://logos/kel', decimals: 18 };
/**
 * With 6 decimals, the raw value 1234500000 is 1234.5, which is written as "1,234.5".
 */
const usdc = { token_standard: 'erc20', symbol: 'USDC', logo: 'https://logos/usdc', decimals: 6 };
/**
 * "none" can't be parsed as a URL, so `getLogos` returns an empty text in its place. The array
 * keeps its entry, which tells an asset without an image from an activity without assets. With 0
 * decimals, the raw value 1 is one whole item.
 */
const bird = { token_standard: 'erc721', symbol: 'BIRD', logo: 'none', decimals: 0 };
const sent = { to: BOB, direction: 'out' };
/**
 * In the case with the long symbol, the "To" row comes from this `to`, since the transaction's own
 * `to_address` is still `BOB`.
 */
const received = { to: ME, direction: 'in' };
/**
 * The approval cases reuse this token's logo even for `WETH`, as they replace just the address and
 * the name. A later approval for the same address has another name, and the row must keep "USD
 * Coin", the name from the first.
 */
const approval = { ...usdc, name: 'USD Coin', token_address: TOKEN };

/**
 * Fits the cases that leave `from_address` at its default. Those with another sender, or none,
 * spell out their own row.
 */
const from = { label: 'From', address: ME };
/**
 * Stands for an unknown address. The sent NFT has it as recipient although `to_address` is known:
 * without transfers, that address is used just for native coins and payments to oneself.
 */
const none = '--';

/**
 * `parties` and `rows` can differ for the same activity. With transfers to `BOB`, `EVE` and `BOB`
 * again, `parties` names both once, while `rows` has just the first recipient.
 */
interface Description {
  logos: string[];
  parties: string;
  kind: string;
  title: string;
  rows: ActivityParty[];
}

// The wire values are `unknown`, so that a case may hold what the server shouldn't send, such as a
// sender of `null`. Some cases depend on a fallback: a swap with one known side is titled by its
// label, as the title needs both sides. A "send" by another account is worded by its sender and
// hides the recipient. Texts from outside are tamed: the label loses its line breaks and inner
// quotation marks and is put in quotes, and the symbol is cut after "USDC You".
test.each<[string, Partial<Record<keyof ActivityWire, unknown>>, Description]>([
  [
    'coins that were sent',
    {
      tx_kind: 'send',
      is_native_tx: true,
      balance_diffs: [{ ...kel, ...sent, raw_value: '1500000000000000000' }],
    },
    {
      logos: [kel.logo],
      parties: 'To 0x709979•••17dc79C8',
      kind: 'Sent',
      title: '-1.5 KEL',
      rows: [from, { label: 'To', address: BOB }],
    },
  ],
  [
    'a token sent to two recipients, one of them twice, but not to its contract',
    {
      tx_kind: 'send',
      to_address: TOKEN,
      token_transfers: [
        { ...usdc, ...sent },
        { ...usdc, to: EVE },
        { ...usdc, ...sent },
      ],
      balance_diffs: [{ ...usdc, ...sent, raw_value: '1234500000' }],
    },
    {
      logos: [usdc.logo],
      parties: 'To 0x709979•••17dc79C8, 0x3C44Cd•••FA4293BC',
      kind: 'Sent',
      title: '-1,234.5 USDC',
      rows: [from, { label: 'To', address: BOB }],
    },
  ],
  [
    'a token moved by another account, without a recipient that may be address poisoning',
    {
      tx_kind: 'send',
      from_address: EVE,
      to_address: TOKEN,
      owner_address: ME,
      token_transfers: [{ ...usdc, ...sent }],
      balance_diffs: [{ ...usdc, ...sent, raw_value: '1000000' }],
    },
    {
      logos: [usdc.logo],
      parties: 'From 0x3C44Cd•••FA4293BC',
      kind: 'Generic Transaction',
      title: '-1 USDC',
      rows: [
        { label: 'From', address: EVE },
        { label: 'Interacted with', address: TOKEN },
      ],
    },
  ],
  [
    'an NFT without an image',
    { tx_kind: 'send', balance_diffs: [{ ...bird, ...sent, raw_value: '1' }] },
    {
      logos: [''],
      parties: 'To --',
      kind: 'Sent',
      title: '-1 BIRD',
      rows: [from, { label: 'To', address: none }],
    },
  ],
  [
    'a token sent to oneself, which changes no balance',
    {
      tx_kind: 'self',
      to_address: ME,
      decoded_label: 'Transfer',
      token_transfers: [{ ...usdc, to: ME, direction: 'out', raw_value: '1' }],
    },
    {
      logos: [usdc.logo],
      parties: 'To 0xf39Fd6•••fFb92266',
      kind: 'Sent',
      title: 'Transfer',
      rows: [from, { label: 'To', address: ME }],
    },
  ],
  [
    'the smallest amount received',
    {
      tx_kind: 'receive',
      from_address: BOB,
      to_address: ME,
      is_native_tx: true,
      balance_diffs: [{ ...kel, ...received, raw_value: '1' }],
    },
    {
      logos: [kel.logo],
      parties: 'From 0x709979•••17dc79C8',
      kind: 'Received',
      title: '+0.000000000000000001 KEL',
      rows: [
        { label: 'From', address: BOB },
        { label: 'To', address: ME },
      ],
    },
  ],
  [
    'a swap',
    {
      tx_kind: 'swap',
      balance_diffs: [
        { ...kel, ...received },
        { ...usdc, ...sent },
      ],
    },
    {
      logos: [usdc.logo, kel.logo],
      parties: 'USDC → KEL',
      kind: 'Swap',
      title: 'USDC → KEL',
      rows: [from, { label: 'Interacted with', address: BOB }],
    },
  ],
  [
    'a swap of which only the received coin is known',
    { tx_kind: 'swap', decoded_label: 'Swap', balance_diffs: [{ ...kel, ...received }] },
    {
      logos: [kel.logo],
      parties: '-- → KEL',
      kind: 'Swap',
      title: 'Swap',
      rows: [from, { label: 'Interacted with', address: BOB }],
    },
  ],
  [
    'approvals of two tokens, one of them for two spenders',
    {
      tx_kind: 'approve',
      contract_approvals: [
        { ...approval, spender: BOB },
        { ...approval, token_address: WETH, name: 'Wrapped Ether', spender: BOB },
        { ...approval, name: 'Another name', spender: EVE },
      ],
    },
    {
      logos: [usdc.logo],
      parties: 'For 0x709979•••17dc79C8, 0x3C44Cd•••FA4293BC',
      kind: 'Generic Transaction',
      title: 'Contract Approval',
      rows: [
        { label: 'Approved token', address: TOKEN, tokenName: 'USD Coin', tokenLogo: usdc.logo },
        {
          label: 'Approved token',
          address: WETH,
          tokenName: 'Wrapped Ether',
          tokenLogo: usdc.logo,
        },
        from,
        { label: 'For', address: BOB },
        { label: 'For', address: EVE },
      ],
    },
  ],
  [
    'a deposit',
    { tx_kind: 'deposit', decoded_label: 'Deposit', balance_diffs: [{ ...kel, ...sent }] },
    {
      logos: [],
      parties: 'To 0x709979•••17dc79C8',
      kind: 'Generic Transaction',
      title: 'Deposit',
      rows: [from, { label: 'Interacted with', address: BOB }],
    },
  ],
  [
    'a call whose method name is a phishing message',
    { decoded_label: 'Your wallet\n\nis “locked”' },
    {
      logos: [],
      parties: 'To 0x709979•••17dc79C8',
      kind: 'Generic Transaction',
      title: '“Your wallet is locked”',
      rows: [from, { label: 'Interacted with', address: BOB }],
    },
  ],
  [
    'a token whose symbol contains a phishing message',
    {
      tx_kind: 'receive',
      from_address: BOB,
      token_transfers: [{ ...usdc, ...received }],
      balance_diffs: [
        { ...usdc, ...received, raw_value: '1000000', symbol: 'USDC\n\nYour wallet is locked' },
      ],
    },
    {
      logos: [usdc.logo],
      parties: 'From 0x709979•••17dc79C8',
      kind: 'Received',
      title: '+1 USDC You...',
      rows: [
        { label: 'From', address: BOB },
        { label: 'To', address: ME },
      ],
    },
  ],
  [
    'a transaction of which nothing is known',
    { from_address: null, to_address: null },
    {
      logos: [],
      parties: 'To --',
      kind: 'Generic Transaction',
      title: 'Contract Interaction',
      rows: [
        { label: 'From', address: none },
        { label: 'Interacted with', address: none },
      ],
    },
  ],
])('describes %s', (_what, wire, description) => {
  // `wire` comes last, so that a case can override the defaults, even with `null`. The hash and
  // the chain are there because the schema rejects a record without them.
  const activity = $activity.parse({
    tx_hash: '0x1',
    chain_id: 2020,
    from_address: ME,
    to_address: BOB,
    owner_address: ME.toLowerCase(),
    ...wire,
  });
  // Comparing all five results at once makes a failure show the whole description, not just the
  // first text that differs.
  expect({
    logos: getLogos(activity),
    parties: describeParties(activity),
    kind: nameKind(activity),
    title: nameActivity(activity),
    rows: listParties(activity),
  }).toEqual(description);
});
