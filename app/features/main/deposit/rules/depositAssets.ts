import type { ChainConfig } from 'app/chains/ChainConfig';
import { ChainSymbol } from 'app/chains/ChainSymbol';
import { ChainId } from 'kits/chains';

/** A coin or token that can be deposited. */
export interface DepositAsset {
  symbol: string;
  /** The exchange's own symbol, which it expects in orders, such as "POL" for the wallet's "MATIC". */
  exchangeSymbol: string;
  name: string;
  logoUrl: string;
  chainId: number;
  /** Empty for a native coin. */
  address: string;
  /** The exchanges' name for the network, such as "ETH". */
  networkSymbol: string;
}

/** A token as the server finds it, with its contracts on all networks. */
interface FoundToken {
  name: string;
  symbol: string;
  logo?: string;
  contract_addresses: { chain_name: string; address: string }[];
}

/** A coin or token that an exchange offers. */
export interface Offer {
  symbol: string;
  chain: ChainConfig;
  /** Empty for a native coin. */
  address: string;
}

/** Tokens of the Kestrel chain. Their versions on Ethereum are listed before the other assets there. */
const KESTREL_TOKEN_SYMBOLS = ['kestrel', 'mrx', 'trv', 'usdc', 'weth'];

const COINS: Readonly<Record<number, { name: string; symbol: string } | undefined>> = {
  [ChainId.KESTREL]: { name: 'Kestrel Network', symbol: 'KESTREL' },
  [ChainId.ETHEREUM]: { name: 'Ethereum', symbol: 'ETH' },
  [ChainId.POLYGON]: { name: 'Polygon', symbol: 'MATIC' },
  [ChainId.BSC]: { name: 'Binance Coin', symbol: 'BNB' },
};

export function findNetworkBySymbol(symbol: string, chains: readonly ChainConfig[]) {
  const wanted = symbol.toLowerCase();
  return chains.find(({ chainId }) => ChainSymbol[chainId]?.toLowerCase() === wanted);
}

/**
 * Describes the offers of an exchange, with the Kestrel chain's assets first. Tokens that the server doesn't know are
 * left out.
 */
export function populateSupportedTokens(
  offers: readonly Offer[],
  found: readonly FoundToken[],
): DepositAsset[] {
  // Some exchanges list a contract under several names: the last one counts. Offers without a contract may be different
  // coins, such as ETH and BETH. If one of them has the wallet's symbol, it counts.
  const byContract = new Map<string, Offer>();
  for (const offer of offers) {
    const contract = `${offer.chain.chainId} ${offer.address.toLowerCase()}`;
    if (!hasWalletSymbol(byContract.get(contract))) byContract.set(contract, offer);
  }
  const assets = [...byContract.values()].flatMap(offer => describe(offer, found));
  return assets.sort((a, b) => getGroup(a) - getGroup(b) || compareTexts(a.symbol, b.symbol));
}

const hasWalletSymbol = (offer?: Offer): boolean =>
  offer?.address === '' && offer.symbol === COINS[offer.chain.chainId]?.symbol;

function describe({ symbol, chain, address }: Offer, found: readonly FoundToken[]): DepositAsset[] {
  const { chainId, chainName } = chain;
  const networkSymbol = ChainSymbol[chainId] ?? '';
  const offered = { exchangeSymbol: symbol, chainId, address, networkSymbol };
  if (!address) {
    const coin = COINS[chainId];
    return coin ? [{ ...coin, ...offered, logoUrl: chain.nativeToken.logoUrl ?? '' }] : [];
  }
  const isSame = (it: FoundToken['contract_addresses'][number]) =>
    it.address.toLowerCase() === address.toLowerCase() &&
    it.chain_name.toLowerCase() === chainName.toLowerCase();
  const token = found.find(({ contract_addresses }) => contract_addresses.some(isSame));
  if (!token) return [];
  return [{ ...offered, symbol, name: token.name, logoUrl: token.logo ?? '' }];
}

function getGroup({ chainId, symbol }: DepositAsset): number {
  if (chainId === ChainId.KESTREL) return 1;
  const isKin = KESTREL_TOKEN_SYMBOLS.includes(symbol.toLowerCase());
  return chainId === ChainId.ETHEREUM && isKin ? 2 : 3;
}

/** By character codes, so capitals come first. */
const compareTexts = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);
