/*
 * Plays an exchange's withdrawal in steps: the client lists the networks, creates a withdrawal and
 * opens the checkout page for its id, where the user confirms. Withdrawals wait in one in-memory
 * map until they are paid, and both the checkout and the payment look them up through
 * `requireWithdrawal`. The API calls are signed over headers and body, the checkout over its
 * query. The closing pages report the outcome to the window that opened them.
 */
import { randomUUID } from 'node:crypto';
import { getAddress } from 'ethers';
import { z } from 'zod';
import { deliver } from '../chains/deliver.ts';
import { html, json, Refusal, readAs, type SandboxRequest } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { drawCheckout } from './drawCheckout.ts';
import { listExchangeOffers } from './exchangeOffers.ts';
import { toDocument } from './pages.ts';
import { isSigned } from './signText.ts';
import type { World } from './World.ts';

const $withdrawal = z.strictObject({
  source: z.literal('kestrel'),
  network: z.string(),
  currency: z.string(),
  address: z.string().transform(getAddress),
});

type Withdrawal = z.infer<typeof $withdrawal>;

/** The amount of each withdrawal. The real exchange lets the user choose it on its page. */
const AMOUNT = 1;

/** An exchange from which users withdraw coins to their own address. */
export function binanceRoutes(world: World): Routes {
  const withdrawals = new Map<string, Withdrawal>();

  const offers = listExchangeOffers(world);

  // Joins a stored withdrawal with the offer for its coin and network, since only the offer knows
  // the chain and token to deliver. An unknown id matches no offer either and ends in the same
  // 404.
  const requireWithdrawal = (id: string | null) => {
    const withdrawal = withdrawals.get(id ?? '');
    const offer = offers.find(
      ({ coin, network }) => coin === withdrawal?.currency && network === withdrawal.network,
    );
    if (!withdrawal || !offer) throw new Refusal(404, 'No such withdrawal');
    return { ...withdrawal, ...offer };
  };

  return {
    'POST /bapi/pay/v1/friendly/binance-pay/withdraw/networks': request => {
      checkSignature(request);
      readAs(z.strictObject({ source: z.literal('kestrel') }), request);
      const byCoin = Map.groupBy(offers, ({ coin }) => coin);
      const coinDetail = Array.from(byCoin, ([coin, sold]) => ({
        coin,
        netWorkDetailList: sold.map(({ network, token, contract }) => ({
          network,
          contractAddress: contract,
          // The exchange has suspended withdrawals of WETH.
          withdrawEnable: token.symbol !== 'WETH',
        })),
      }));
      return json({ data: { coinDetail } });
    },

    'POST /bapi/pay/v1/friendly/binance-pay/withdraw/pre-create': request => {
      checkSignature(request);
      const id = randomUUID();
      // `readAs` throws before anything is stored. The check after it needs the stored entry, and
      // refuses a coin or network that isn't on offer before the client gets an id.
      withdrawals.set(id, readAs($withdrawal, request));
      requireWithdrawal(id);
      return json({ data: { transactionId: id } });
    },

    'GET /checkout': ({ query }) => {
      const read = (name: string) => query.get(name) ?? '';
      // The signed text has this order of names, whatever their order in the query. A missing
      // value counts as empty.
      const text = ['nonce', 'timestamp', 'transactionId'].map(name => `${name}=${read(name)}`);
      if (!isSigned('binance', text.join('&'), read('signature'))) {
        throw new Refusal(403, 'The signature is for another checkout');
      }
      const id = read('transactionId');
      const { coin, address, chain } = requireWithdrawal(id);
      // The actions' URLs are relative: from `/x/checkout`, `pay/1` leads to `/x/pay/1`, so they
      // hold under any mount prefix.
      return html(
        drawCheckout({
          shop: 'Binance Pay',
          lines: [`${AMOUNT} ${coin} on ${chain.plan.displayName}`, address],
          actions: [
            { name: 'Confirm', url: `pay/${id}` },
            { name: 'Cancel', url: 'end/paymentCancel' },
            { name: 'Fail', url: 'end/paymentFailed' },
          ],
        }),
      );
    },

    'POST /pay/:id': async (_request, { id = '' }) => {
      const { chain, token, address } = requireWithdrawal(id);
      // Pays out once, even if the user goes back to the page and confirms again.
      withdrawals.delete(id);
      // The entry is gone before this wait, so a second confirmation that arrives during the
      // delivery gets a 404 and no coins.
      await deliver(chain, token, address, AMOUNT);
      return html(tellWallet('paymentSuccess'));
    },
    'POST /end/:event': (_request, { event = '' }) => html(tellWallet(event)),
  };
}

/** The signature covers the raw body. */
function checkSignature({ headers, body }: SandboxRequest): void {
  // Node.js gives header names in lower case, so the names asked for here must be lower case too.
  const read = (name: string) => String(headers[`binancepay-${name}`] ?? '');
  const text = `${read('timestamp')}\n${read('nonce')}\n${body}\n`;
  if (!isSigned('binance', text, read('signature'))) {
    throw new Refusal(403, 'The signature is for another request');
  }
}

/** A page that sends an event to the window that opened it, then closes itself. */
const tellWallet = (event: string): string =>
  toDocument(
    'Binance Pay',
    '<link rel="icon" href="data:,">',
    `<script>
  opener?.postMessage({ event: ${JSON.stringify(event).replaceAll('<', '\\u003c')} }, '*');
  close();
</script>`,
  );
