import type { Erc20, Listing } from './worldMap.ts';

export const CROESUS_MNEMONIC = 'gold gold gold gold gold gold gold gold gold gold gold coin';

/** The first address of that phrase. It owns a bit of everything. */
export const CROESUS = '0x16e39A3E6685Cca00fe6395878Bd212c68096408';

type Row = readonly [
  name: string,
  symbol: string,
  decimals: number,
  balance: string,
  usdPrice?: number,
  more?: Listing,
];

/** By chain ID. A token's address comes from its position in the list: add new rows at the end. */
const ROWS: { readonly [chainId: number]: readonly Row[] } = {
  2020: [
    [
      'Robin',
      'RBN',
      18,
      '1820.25',
      0.42,
      // The wallet must not trust this text: whoever lists a token writes it.
      { description: '<b>Robin</b> &amp; friends <img src=x onerror="alert(1)">' },
    ],
    ['Wren', 'WREN', 18, '15000', 0.031, { history: 'flat' }],
    ['Heron Finance', 'HRN', 18, '12.5', 18.4, { history: 'new' }],
    ['Plover', 'PLV', 8, '640.00000001', 1.12],
    ['Nightjar', 'NJAR', 18, '3.141592653589793238', 96.5],
    ['Sparrow Share', 'SPRW', 0, '7', 21],
    ['Linnet', 'LIN', 18, '88000000', 0.0000021],
    ['Curlew', 'CRLW', 18, '410', 0.77],
    ['Goldcrest', 'GCR', 18, '0.0625', 1_920],
    ['Kingfisher', 'KFSH', 18, '55.5', 2.4],
    ['つばめ', 'TBM', 18, '320', 0.9],
    ['Unpriced Egg', 'EGG', 18, '12'],
    ['Plain Feather', 'FTHR', 18, '250', 0.15, { hasNoLogo: true }],
    ['Dust', 'DUST', 18, '0.000000000000000001', 0.5],
    ['Empty Shell', 'SHELL', 18, '1000000', 0],
    ['Bittern', 'BTRN', 18, '64', 0.35],
    ['Dunlin', 'DUN', 6, '199.99', 0.2],
    ['Siskin', 'SSK', 18, '1024', 0.011],
    ['Staked Kestrel', 'STKEL', 18, '300', 1.97],
    ['Marsh Harrier Governance Token', 'MARSHGOV', 18, '41', 3.3],
    ['Brambling', 'BRMB', 18, '5', 0.08],
    ['Whinchat', 'WHIN', 18, '19', 0.6],
    // Scam tokens: they imitate another token, or lure people to a website.
    ['Falcon Dollar', 'FUSD', 6, '50000', undefined, { isUnverified: true }],
    ['Claim 5000 KEL at drainer.example', 'CLAIM', 18, '5000', undefined, { isUnverified: true }],
  ],
  2021: [
    ['Test Robin', 'TRBN', 18, '10', 0.42],
    ['Test Wren', 'TWREN', 18, '20', 0.031],
    ['Test Heron', 'THRN', 18, '30', 18.4],
    ['Test Plover', 'TPLV', 8, '40', 1.12],
    ['Test Curlew', 'TCRLW', 18, '50', 0.77],
    ['Test Linnet', 'TLIN', 18, '60'],
    ['Test Dunlin', 'TDUN', 6, '70'],
    ['Test Siskin', 'TSSK', 18, '80'],
  ],
  1: [
    ['Anchor', 'ANCR', 18, '75', 4.1],
    ['Breakwater', 'BRKW', 18, '1300', 0.22],
    ['Lighthouse', 'LHS', 18, '2.75', 310],
    ['Staked Ether', 'STETH', 18, '1.5', 3_195],
    ['Tide', 'TIDE', 18, '900', 0.55],
    ['Harbour Euro', 'HEUR', 6, '420.42', 1.087],
    ['Mooring', 'MOOR', 18, '61', 1.9],
    ['Driftwood', 'DRFT', 18, '700000', 0.00031],
    ['Compass', 'CMPS', 18, '14', 12.6],
    ['Sextant', 'SXT', 18, '3', 44],
    ['Halyard', 'HLYD', 18, '250', 0.18],
    ['Keel', 'KEEL', 18, '33', 2.2],
    ['Rudder', 'RDR', 18, '480', 0.09],
    ['Gannet', 'GNT', 18, '21', 5.5],
    ['Puffin', 'PUFF', 9, '123456789.123456789', 0.0000009],
    ['Cormorant', 'CRMT', 18, '8', 7.7],
    ['Buoy', 'BUOY', 18, '90', 0.4],
    ['Fathom', 'FTHM', 18, '6.02', 15],
    ['Spindrift', 'SPN', 18, '512', 0.027],
    ['Barnacle', 'BRNC', 18, '4', 0.003],
    ['Jetsam', 'JTSM', 18, '0.5', 0.01],
    ['Free Ether Voucher', 'ETH', 18, '100', undefined, { isUnverified: true }],
  ],
};

/** The tokens of a chain that only Croesus owns. */
export const listCroesusTokens = (chainId: number): Erc20[] =>
  (ROWS[chainId] ?? []).map(([name, symbol, decimals, balance, usdPrice, more], place) => ({
    address: `0x${`${chainId}`.padStart(4, '0')}${`${place + 1}`.padStart(36, 'c')}`,
    name,
    symbol,
    decimals,
    usdPrice,
    balances: { [CROESUS]: balance },
    ...more,
  }));
