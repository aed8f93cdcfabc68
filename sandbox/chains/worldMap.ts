import { CROESUS, listCroesusTokens } from './croesus.ts';

/**
 * The contents of every new sandbox. Addresses are set here, not computed, so a new entry changes no other address.
 * Only those of Croesus's tokens depend on their order (`croesus.ts`).
 */

export const MNEMONIC = 'test test test test test test test test test test test junk';

/** The first two addresses of the phrase; its other addresses are empty. */
export const ALICE = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
export const BOB = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';

/** Owns nothing. Her address claims the name "alice.kel", which belongs to Alice. */
export const MALLORY = '0x3C44CdDdB6a900fa2b585dd299e03d12FA4293BC';

export const MULTICALL3 = '0xcA11bde05977b3631167028862bE2a173976CA11';

/** A contract that reverts every call. It is on every chain. */
export const REFUSER = '0x00000000000000000000000000000000000DEAF0';

type Holdings<T> = { readonly [owner: string]: T };

/** What the servers know about a coin or token. */
export interface Listing {
  /** The price of one whole token. Without a price, the token isn't traded. */
  readonly usdPrice?: number;
  /** The shape of its price history, `swinging` by default. `new` has only one price. */
  readonly history?: 'calm' | 'swinging' | 'wild' | 'flat' | 'new';
  /** By default one line, such as "Plover on Kestrel Mainnet." */
  readonly description?: string;
  readonly hasNoLogo?: boolean;
  /** Left out of responses to requests for verified tokens only. */
  readonly isUnverified?: boolean;
}

export interface Erc20 extends Listing {
  readonly address: string;
  readonly name: string;
  readonly symbol: string;
  readonly decimals: number;
  /** In whole tokens. */
  readonly balances: Holdings<string>;
  /** Default: `SandboxErc20`. */
  readonly contract?: 'SandboxWrappedCoin' | 'SandboxOldErc20' | 'SandboxTaxedErc20';
}

/** Where tokens are swapped. Each token has pools only with the wrapped coin. */
export interface Exchange {
  /** The address of the ERC-20 that wraps the chain's native coin. */
  readonly wrappedCoin: string;
  /** By token address: the US dollars on each side of its pool with the middle fee. */
  readonly depths: { readonly [token: string]: number };
}

export interface Collection {
  readonly address: string;
  readonly standard: 'erc721' | 'erc1155';
  readonly name: string;
  readonly symbol: string;
  /** Token IDs by owner. An ERC-1155 owner gets as many copies as the ID says: 5 copies of token 5. */
  readonly balances: Holdings<readonly number[]>;
  /** Default: `SandboxErc721` or `SandboxErc1155`. */
  readonly contract?: 'SandboxErc721Enumerable' | 'SandboxErc721Liar';
  /** The URI of its metadata, if the sandbox doesn't serve them. For ERC-1155s only. */
  readonly uri?: string;
  /** Whether its NFTs have the odd metadata of `servers/oddPieces.ts`. */
  readonly hasOddPieces?: boolean;
}

export interface NameService {
  readonly address: string;
  readonly addressOf: { readonly [name: string]: string };
  /** The name that each address claims for itself, true or not. */
  readonly nameOf: { readonly [address: string]: string };
}

export interface ChainPlan {
  readonly id: number;
  readonly name: string;
  readonly displayName: string;
  readonly isMainnet: boolean;
  readonly hasFreeGas: boolean;
  /** The kind of fees that the servers suggest. The chain itself accepts both. */
  readonly feeType: 'legacy' | 'eip1559';
  readonly coin: Listing & {
    readonly name: string;
    readonly symbol: string;
    readonly usdPrice: number;
  };
  /** In whole coins. Alice and Bob also have 10,000 on every chain. */
  readonly coins: Holdings<string>;
  readonly erc20s: readonly Erc20[];
  readonly collections: readonly Collection[];
  /** On the chain, but listed by no server. */
  readonly unlistedCollections?: readonly Collection[];
  readonly names?: NameService;
  readonly exchange?: Exchange;
}

export const findCollection = (
  { collections, unlistedCollections = [] }: ChainPlan,
  address = '',
): Collection | undefined =>
  [...collections, ...unlistedCollections].find(
    it => it.address.toLowerCase() === address.toLowerCase(),
  );

const kestrelCoin = {
  name: 'Kestrel',
  symbol: 'KEL',
  usdPrice: 1.85,
  description: `Kestrel is the coin of a chain that was made for games and for what people own in them.

Whoever plays, trades or lends there pays with it, and whoever keeps the chain running is paid in it. Its holders also vote: on fees, on new validators and on what the common treasury is spent on.

Half of all Kestrel was given to players in the first two years. The other half is released a little every day, until there are a hundred million.`,
};

export const CHAIN_PLANS: readonly ChainPlan[] = [
  {
    id: 2020,
    name: 'kestrel',
    displayName: 'Kestrel Mainnet',
    isMainnet: true,
    hasFreeGas: true,
    feeType: 'legacy',
    coin: kestrelCoin,
    coins: { [CROESUS]: '1234.5' },
    erc20s: [
      {
        address: '0x2020000000000000000000000000000000000001',
        name: 'Falcon Dollar',
        symbol: 'FUSD',
        decimals: 6,
        usdPrice: 1,
        history: 'calm',
        balances: { [ALICE]: '1250.5', [BOB]: '40', [CROESUS]: '2500' },
      },
      {
        address: '0x2020000000000000000000000000000000000002',
        name: 'Meadow',
        symbol: 'MDW',
        decimals: 18,
        usdPrice: 0.0125,
        history: 'wild',
        balances: { [ALICE]: '98000.123456789012345678', [BOB]: '12', [CROESUS]: '40000' },
      },
      {
        address: '0x2020000000000000000000000000000000000003',
        name: 'Wrapped Ether',
        symbol: 'WETH',
        decimals: 18,
        usdPrice: 3_200,
        balances: { [ALICE]: '0.75', [CROESUS]: '1.2' },
      },
      ...listCroesusTokens(2020),
      {
        address: '0x2020000000000000000000000000000000c0ffee',
        name: 'Wrapped Kestrel',
        symbol: 'WKEL',
        decimals: 18,
        usdPrice: 1.85,
        contract: 'SandboxWrappedCoin',
        balances: {},
      },
      {
        address: '0x2020000000000000000000000000000000001968',
        name: 'Old Guilder',
        symbol: 'OLDG',
        decimals: 2,
        usdPrice: 0.45,
        contract: 'SandboxOldErc20',
        balances: {},
      },
      {
        address: '0x2020000000000000000000000000000000007011',
        name: 'Toll',
        symbol: 'TOLL',
        decimals: 18,
        usdPrice: 2,
        contract: 'SandboxTaxedErc20',
        balances: {},
      },
    ],
    collections: [
      {
        address: '0x2020000000000000000000000000000000000721',
        standard: 'erc721',
        name: 'Field Birds',
        symbol: 'BIRD',
        balances: { [ALICE]: [1, 2, 3, 7], [BOB]: [4], [CROESUS]: [5, 6, 12] },
      },
      {
        address: '0x2020000000000000000000000000000000001155',
        standard: 'erc1155',
        name: 'Nest Materials',
        symbol: 'NEST',
        balances: { [ALICE]: [1, 5], [BOB]: [5], [CROESUS]: [2, 3] },
      },
      {
        address: '0x2020000000000000000000000000000000000722',
        standard: 'erc721',
        name: 'Kestrel Land',
        symbol: 'LAND',
        balances: { [CROESUS]: [404] },
      },
      {
        address: '0x2020000000000000000000000000000000000723',
        standard: 'erc721',
        name: 'Odd Birds',
        symbol: 'ODD',
        hasOddPieces: true,
        balances: { [CROESUS]: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11] },
      },
    ],
    unlistedCollections: [
      {
        address: '0x2020000000000000000000000000000000000724',
        standard: 'erc721',
        contract: 'SandboxErc721Enumerable',
        name: 'Hidden Nests',
        symbol: 'HIDE',
        hasOddPieces: true,
        balances: { [ALICE]: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11], [BOB]: [12] },
      },
      {
        // Like most collections, this one can't list an owner's NFTs.
        address: '0x2020000000000000000000000000000000000725',
        standard: 'erc721',
        name: 'Stray Cats',
        symbol: 'CAT',
        balances: { [ALICE]: [21, 22], [BOB]: [23] },
      },
      {
        address: '0x202000000000000000000000000000000000bead',
        standard: 'erc1155',
        name: 'Loose Beads',
        symbol: 'BEAD',
        uri: 'data:application/json;utf8,{"name":"Bead #{id}","description":"100% glass"}',
        balances: { [ALICE]: [3], [BOB]: [4] },
      },
      {
        address: '0x2020000000000000000000000000000000000726',
        standard: 'erc721',
        contract: 'SandboxErc721Liar',
        name: 'Everybody Owns It',
        symbol: 'LIE',
        balances: { [ALICE]: [1] },
      },
    ],
    names: {
      address: '0x2020000000000000000000000000000000000137',
      addressOf: { 'alice.kel': ALICE, 'bob.kel': BOB, 'savings.kel': ALICE, '🦅.kel': BOB },
      nameOf: { [ALICE]: 'alice.kel', [BOB]: 'bob.kel', [MALLORY]: 'alice.kel' },
    },
    exchange: {
      wrappedCoin: '0x2020000000000000000000000000000000c0ffee',
      depths: {
        '0x2020000000000000000000000000000000000001': 1_000_000,
        // So shallow that a large sale moves the price far.
        '0x2020000000000000000000000000000000000002': 2_000,
        '0x2020000000000000000000000000000000000003': 1_000_000,
        '0x2020000000000000000000000000000000001968': 100_000,
        '0x2020000000000000000000000000000000007011': 100_000,
      },
    },
  },
  {
    id: 2021,
    name: 'kestrel-testnet',
    displayName: 'Larkspur Testnet',
    isMainnet: false,
    hasFreeGas: true,
    feeType: 'eip1559',
    coin: kestrelCoin,
    coins: { [CROESUS]: '10' },
    erc20s: [
      {
        address: '0x2021000000000000000000000000000000000001',
        name: 'Test Dollar',
        symbol: 'TUSD',
        decimals: 6,
        usdPrice: 1,
        balances: { [ALICE]: '5000', [BOB]: '5000', [CROESUS]: '100' },
      },
      ...listCroesusTokens(2021),
      {
        address: '0x2021000000000000000000000000000000c0ffee',
        name: 'Wrapped Kestrel',
        symbol: 'WKEL',
        decimals: 18,
        usdPrice: 1.85,
        contract: 'SandboxWrappedCoin',
        balances: {},
      },
    ],
    exchange: {
      wrappedCoin: '0x2021000000000000000000000000000000c0ffee',
      depths: { '0x2021000000000000000000000000000000000001': 1_000_000 },
    },
    collections: [
      {
        address: '0x2021000000000000000000000000000000000721',
        standard: 'erc721',
        name: 'Test Birds',
        symbol: 'TBIRD',
        balances: { [ALICE]: [1], [BOB]: [2], [CROESUS]: [3] },
      },
    ],
  },
  {
    id: 1,
    name: 'ethereum',
    displayName: 'Ethereum Mainnet',
    isMainnet: true,
    hasFreeGas: false,
    feeType: 'eip1559',
    coin: { name: 'Ether', symbol: 'ETH', usdPrice: 3_200 },
    coins: { [CROESUS]: '3.25' },
    erc20s: [
      {
        address: '0x0001000000000000000000000000000000000001',
        name: 'Harbour Dollar',
        symbol: 'HUSD',
        decimals: 6,
        usdPrice: 1,
        balances: { [ALICE]: '300', [BOB]: '25.25', [CROESUS]: '999.99' },
      },
      {
        address: '0x0001000000000000000000000000000000000002',
        name: 'Wrapped Bitcoin',
        symbol: 'WBTC',
        decimals: 8,
        usdPrice: 64_000,
        balances: { [ALICE]: '0.01234567', [CROESUS]: '0.15' },
      },
      ...listCroesusTokens(1),
      {
        address: '0x000100000000000000000000000000000000beef',
        name: 'Wrapped Ether',
        symbol: 'WETH',
        decimals: 18,
        usdPrice: 3_200,
        contract: 'SandboxWrappedCoin',
        balances: {},
      },
    ],
    exchange: {
      wrappedCoin: '0x000100000000000000000000000000000000beef',
      depths: {
        '0x0001000000000000000000000000000000000001': 1_000_000,
        '0x0001000000000000000000000000000000000002': 1_000_000,
      },
    },
    collections: [
      {
        address: '0x0001000000000000000000000000000000000721',
        standard: 'erc721',
        name: 'Harbour Lights',
        symbol: 'LIGHT',
        balances: { [ALICE]: [10], [BOB]: [11], [CROESUS]: [1, 2] },
      },
      {
        address: '0x0001000000000000000000000000000000001155',
        standard: 'erc1155',
        name: 'Signal Flags',
        symbol: 'FLAG',
        balances: { [CROESUS]: [1, 2, 3, 4] },
      },
    ],
  },
];

/** No server lists this chain: the wallet reaches it only by its RPC URL. It starts with the first request. */
export const PRIVATE_CHAIN_PLAN: ChainPlan = {
  id: 4711,
  name: 'private',
  displayName: 'Private Chain',
  isMainnet: false,
  hasFreeGas: false,
  feeType: 'legacy',
  coin: { name: 'Penny', symbol: 'PNY', usdPrice: 0 },
  coins: {},
  erc20s: [
    {
      address: '0x4711000000000000000000000000000000000001',
      name: 'Private Dollar',
      symbol: 'PUSD',
      decimals: 6,
      balances: { [ALICE]: '75.5' },
    },
  ],
  collections: [],
};
