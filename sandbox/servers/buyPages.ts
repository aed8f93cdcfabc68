import { isAddress } from 'ethers';
import { deliver } from '../chains/deliver.ts';
import { html, Refusal, type SandboxRequest } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { drawCheckout } from './drawCheckout.ts';
import { listTokens, requireChain } from './manager/listTokens.ts';
import { drawPage } from './pages.ts';
import { USD_RATES } from './rates.ts';
import { isSigned } from './signText.ts';
import type { World } from './World.ts';

const KESTREL = 2020;

interface Order {
  address: string;
  symbol: string;
  currency: string;
  amount: number;
}

type ReadOrder = (read: (name: string) => string) => Order;

/** How each seller's page is told what to sell. */
const READERS: Readonly<Record<string, ReadOrder>> = {
  moonpay: read => ({
    address: read('walletAddress'),
    symbol: read('currencyCode').replace(/_.*/, ''),
    currency: read('baseCurrencyCode'),
    amount: Number(read('baseCurrencyAmount')),
  }),
  ramp: read => ({
    address: read('userAddress'),
    symbol: read('swapAsset').replace(/.*_/, ''),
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
  coinbase: read => {
    const [wallet] = JSON.parse(read('destinationWallets')) as {
      address: string;
      assets: string[];
    }[];
    return {
      address: wallet?.address ?? '',
      symbol: wallet?.assets[0] ?? '',
      currency: 'usd',
      amount: 50,
    };
  },
};

/** The pages on which the sellers let people pay. What is paid there arrives on the chain. */
export function buyPageRoutes(world: World): Routes {
  const readOrder = (request: SandboxRequest, seller: string) => {
    const read = (name: string): string => {
      const value = request.query.get(name);
      if (!value) throw new Refusal(400, `"${name}" is missing`);
      return value;
    };
    const order = READERS[seller]?.(read);
    if (!order) throw new Refusal(404, 'No such seller');
    const { address, amount, currency } = order;
    const symbol = order.symbol.toUpperCase() === 'KESTREL' ? 'KEL' : order.symbol.toUpperCase();
    const token = listTokens(requireChain(world, KESTREL)).find(it => it.symbol === symbol);
    const rate = USD_RATES[currency.toLowerCase()];
    if (!isAddress(address)) throw new Refusal(400, 'No address to deliver to');
    if (!token?.usdPrice || !rate) throw new Refusal(400, 'Nobody sells this');
    return { ...order, token, bought: (amount / rate / token.usdPrice) * 0.95 };
  };

  return {
    'GET /:seller': (request, { seller = '' }) => {
      if (seller === 'moonpay') checkSignature(request);
      const { address, amount, currency, token, bought } = readOrder(request, seller);
      return html(
        drawCheckout({
          shop: seller,
          lines: [`${bought.toFixed(4)} ${token.symbol}`, `${amount} ${currency}`, address],
          actions: [{ name: 'Pay', url: request.search }],
        }),
      );
    },
    'POST /:seller': async (request, { seller = '' }) => {
      const { address, token, bought } = readOrder(request, seller);
      await deliver(requireChain(world, KESTREL), token, address, bought);
      return html(drawPage('Paid', `${bought.toFixed(4)} ${token.symbol} are on their way.`));
    },
  };
}

/** Over the very text of the query before it. */
function checkSignature({ search }: SandboxRequest): void {
  const [signed = '', signature = ''] = search.split('&signature=');
  if (!isSigned('moonpay', signed, decodeURIComponent(signature))) {
    throw new Refusal(403, 'The signature is for another order');
  }
}
