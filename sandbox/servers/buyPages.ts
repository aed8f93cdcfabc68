/*
 * Serves one kind of payment page for several sellers and delivers what was paid for. `GET
 * /:seller` reads the seller's own query parameters into a common `Order`, works out what the
 * money buys after the fee, and stores a sale for each matching offer. The page's actions lead to
 * `POST /pay/:id`, which takes the sale out of the map and sends the tokens. The amount is fixed
 * when the page is drawn, so the payment needs only an id.
 */
import { randomUUID } from 'node:crypto';
import { isAddress } from 'ethers';
import { deliver } from '../chains/deliver.ts';
import { html, Refusal, type SandboxRequest } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { drawCheckout } from './drawCheckout.ts';
import { type ExchangeOffer, listExchangeOffers } from './exchangeOffers.ts';
import { drawPage } from './pages.ts';
import { USD_RATES } from './rates.ts';
import { DELIVERY_CHAIN_ID, getFee } from './sellers.ts';
import { isSigned } from './signText.ts';
import type { World } from './World.ts';

interface Order {
  address: string;
  symbol: string;
  currency: string;
  amount: number;
}

type ReadOrder = (read: (name: string) => string) => Order;

/** Read an order from the query of each seller's page. */
const READERS: Readonly<Record<string, ReadOrder | undefined>> = {
  moonpay: read => ({
    address: read('walletAddress'),
    symbol: read('currencyCode').replace(/_kestrel$/, ''),
    currency: read('baseCurrencyCode'),
    amount: Number(read('baseCurrencyAmount')),
  }),
  ramp: read => ({
    address: read('userAddress'),
    symbol: read('swapAsset').replace(/^KESTREL_/, ''),
    currency: read('fiatCurrency'),
    amount: Number(read('fiatValue')),
  }),
  onmeta: read => ({
    address: read('walletAddress'),
    symbol: read('tokenSymbol'),
    currency: read('fiatType'),
    amount: Number(read('fiatAmount')),
  }),
  transak: read => ({
    address: read('walletAddress'),
    symbol: read('cryptoCurrencyCode'),
    currency: read('fiatCurrency'),
    amount: Number(read('fiatAmount')),
  }),
  // The parameter is a JSON list, of which only the first wallet and its first asset count. The
  // amount isn't read from the query: each order is for 50 dollars.
  coinbase: read => {
    const [wallet] = JSON.parse(read('destinationWallets'));
    return { address: wallet.address, symbol: wallet.assets[0], currency: 'usd', amount: 50 };
  },
};

interface Sale extends ExchangeOffer {
  readonly address: string;
  readonly bought: number;
}

/** The sellers' payment pages. The coins paid for there arrive on the chain. */
export function buyPageRoutes(world: World): Routes {
  const sales = new Map<string, Sale>();

  // Coinbase's symbol is compared as it stands with the coins of all chains, so several offers may
  // match and each gets its own action. The other sellers deliver on one chain, and their symbol
  // may be in lower case.
  const findOffers = (seller: string, symbol: string) =>
    listExchangeOffers(world).filter(({ coin, token, chain }) =>
      seller === 'coinbase'
        ? coin === symbol
        : chain.plan.id === DELIVERY_CHAIN_ID && token.symbol === symbol.toUpperCase(),
    );

  return {
    'GET /:seller': (request, { seller = '' }) => {
      if (seller === 'moonpay') checkSignature(request);
      const { address, symbol, currency, amount } = readOrder(request, seller);
      if (!isAddress(address)) throw new Refusal(400, 'No address to deliver to');
      // The rates count units per dollar: at a rate of 80, an amount of 4000 is 50 dollars.
      const dollars = amount / (USD_RATES[currency.toLowerCase()] ?? 0);
      const fee = getFee(seller, currency.toLowerCase(), dollars);
      const offers = findOffers(seller, symbol);
      if (fee === undefined || offers.length === 0) throw new Refusal(400, 'Nobody sells this');
      const actions = offers.map(offer => {
        const id = randomUUID();
        // In whole tokens: 50 dollars less a fee of 2, at a price of 2400, buy 0.02.
        const bought = (dollars - fee) / (offer.token.usdPrice ?? 0);
        sales.set(id, { ...offer, address, bought });
        const name = offers.length > 1 ? `Pay, deliver on ${offer.chain.plan.displayName}` : 'Pay';
        return { name, url: `pay/${id}` };
      });
      return html(
        drawCheckout({
          shop: seller,
          lines: [`${symbol.toUpperCase()} for ${amount} ${currency.toUpperCase()}`, address],
          actions,
        }),
      );
    },

    'POST /pay/:id': async (_request, { id = '' }) => {
      const sale = sales.get(id);
      // An id that was never issued gets the same answer.
      if (!sale) throw new Refusal(404, 'This is paid already');
      // Delivers once, even if the page is submitted again.
      sales.delete(id);
      const { chain, token, address, bought } = sale;
      await deliver(chain, token, address, bought);
      return html(drawPage('Paid', `${bought.toFixed(4)} ${token.symbol} are on their way.`));
    },
  };
}

function readOrder({ query }: SandboxRequest, seller: string): Order {
  const read = READERS[seller];
  if (!read) throw new Refusal(404, 'No such seller');
  // This callback refuses a missing or empty parameter, so the `READERS` needn't check for one.
  return read(name => {
    const value = query.get(name);
    if (!value) throw new Refusal(400, `"${name}" is missing`);
    return value;
  });
}

/** The signature covers the raw query before it. */
function checkSignature({ search }: SandboxRequest): void {
  // The signature must come last in the query. `?a=1&signature=x%3D` splits into `?a=1`, with its
  // question mark, and `x%3D`, which is decoded to `x=`.
  const [signed = '', signature = ''] = search.split('&signature=');
  if (!isSigned('moonpay', signed, decodeURIComponent(signature))) {
    throw new Refusal(403, 'The signature is for another order');
  }
}
