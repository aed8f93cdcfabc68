import { $validItems, optional } from 'app/core/api/fields';
import { BINANCE_PAY_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { INTERNAL_DEEPLINK_PREFIX } from 'app/core/links/linkPrefixes';
import { createBinanceCheckout } from 'app/platform/binanceCheckout';
import { type BinanceCheckout, CHECKOUT_EVENTS } from 'app/platform/binanceCheckout/types';
import { random } from 'app/platform/random';
import { fetchFromServer } from 'kits/onramp';
import { z } from 'zod';

const BINANCE_PAY_ENDPOINT = `${BINANCE_PAY_URL}/bapi/pay`;
const SUPPORTED_NETWORK_PATH = '/v1/friendly/binance-pay/withdraw/networks';
const PRE_CREATE_TXN_PATH = '/v1/friendly/binance-pay/withdraw/pre-create';
const NONCE_ALPHABET = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';
const NONCE_LENGTH = 20;
/** The exchange's name for this wallet. */
const SOURCE = 'kestrel';

export type BinancePayStatus = 'success' | 'cancelled' | 'failed';

/** The error on iPhones when the user has closed the checkout. */
const CANCELLED = /BinancePaySDK\.PayError error [13]\b/;

const $signature = z.object({
  signature: z.string(),
  nonce: optional(z.string()),
  timestamp: optional(z.union([z.number(), z.string()])),
});

const $coins = z.object({
  data: z.object({
    coinDetail: $validItems(
      z.object({
        coin: z.string(),
        netWorkDetailList: $validItems(
          z.object({
            network: z.string(),
            /** Empty for a native coin. */
            contractAddress: optional(z.string()).transform(address => address ?? ''),
            withdrawEnable: z.boolean(),
          }),
        ),
      }),
    ),
  }),
});

const $created = z.object({ data: z.object({ transactionId: z.string().min(1) }) });

interface Setup {
  binancePayEndpoint: string;
  signEndpoint: string;
  /** Where the checkout returns to. */
  redirectUrl: string;
  checkout: BinanceCheckout;
  /** Sent to the wallet's server with each request that it signs. */
  additionalTime?: number;
}

interface Withdrawal {
  token: string;
  tokenAddress: string;
  network: string;
  receipient: string;
}

/** Withdraws coins from the user's account at the exchange to an address. The wallet's server signs each request. */
export class BinancePay {
  readonly #setup: Setup;
  /** Stops listening for the end of the last checkout. */
  #leaveCheckout = () => {};

  constructor(setup: Setup) {
    this.#setup = setup;
  }

  /** The coins that can be withdrawn now, with an entry for each coin and network. */
  async getSupportedTokens() {
    const answer = await this.#fetch($coins, { source: SOURCE }, SUPPORTED_NETWORK_PATH);
    return answer.data.coinDetail.flatMap(({ coin, netWorkDetailList }) =>
      netWorkDetailList
        .filter(({ withdrawEnable }) => withdrawEnable)
        .map(({ network, contractAddress }) => ({ coin, network, contractAddress })),
    );
  }

  /**
   * Resolves once the checkout is open, and rejects if it can't be opened. `end` may never settle: users may leave the
   * exchange's app without finishing, and open another checkout.
   */
  async openBinance(withdrawal: Withdrawal): Promise<{ end: Promise<BinancePayStatus> }> {
    const { token, tokenAddress, network, receipient } = withdrawal;
    const tokens = await this.getSupportedTokens();
    const isOffered = tokens.some(
      offer =>
        offer.network === network &&
        offer.contractAddress.toLowerCase() === tokenAddress.toLowerCase(),
    );
    if (!isOffered) throw new Error('Token is not supported');

    const order = { source: SOURCE, network, currency: token, address: receipient };
    const { data } = await this.#fetch($created, order, PRE_CREATE_TXN_PATH);
    return this.#checkOut(data.transactionId);
  }

  async #checkOut(transactionId: string) {
    const { checkout, redirectUrl } = this.#setup;
    const nonce = createNonce();
    const timestamp = Date.now();
    const text = `nonce=${nonce}&timestamp=${timestamp}&transactionId=${transactionId}`;
    const { signature } = await this.#sign(text, '/binance/sign');

    this.#leaveCheckout();
    let settle = (_status: BinancePayStatus) => {};
    const end = new Promise<BinancePayStatus>(resolve => {
      settle = resolve;
    });
    // Throws if the exchange's library is missing. The caller must get this error.
    const leave = CHECKOUT_EVENTS.map(event =>
      checkout.addListener(event, payload => {
        this.#leaveCheckout();
        settle(readOutcome(event, payload));
      }),
    );
    this.#leaveCheckout = () => {
      for (const stop of leave) stop();
    };
    try {
      await checkout.createBinanceTransaction(
        nonce,
        transactionId,
        timestamp,
        signature,
        redirectUrl,
      );
    } catch (error) {
      this.#leaveCheckout();
      throw error;
    }
    return { end };
  }

  /** Lets the wallet's server sign a request, and sends exactly the signed text to the exchange. */
  async #fetch<Answer>(schema: z.ZodType<Answer>, request: object, path: string): Promise<Answer> {
    const body = JSON.stringify(request);
    const { signature, nonce = '', timestamp = '' } = await this.#sign(body, '/binance/sign-gen');
    const headers = {
      'BinancePay-Timestamp': String(timestamp),
      'BinancePay-Nonce': nonce,
      'BinancePay-Signature': signature,
    };
    return schema.parse(await post(`${this.#setup.binancePayEndpoint}${path}`, body, headers));
  }

  async #sign(payload: string, path: string) {
    const { signEndpoint, additionalTime = 0 } = this.#setup;
    const body = JSON.stringify({ payload, additionalTime });
    return $signature.parse(await post(`${signEndpoint}${path}`, body));
  }
}

function post(url: string, body: string, headers = {}): Promise<unknown> {
  const type = 'application/json';
  return fetchFromServer(url, {
    method: 'POST',
    headers: { Accept: type, 'Content-Type': type, ...headers },
    body,
  });
}

function readOutcome(event: (typeof CHECKOUT_EVENTS)[number], payload: unknown): BinancePayStatus {
  if (event === 'paymentSuccess') return 'success';
  return event === 'paymentCancel' || CANCELLED.test(String(payload)) ? 'cancelled' : 'failed';
}

/** Skips bytes that would make the first characters of the alphabet more likely. */
function createNonce(): string {
  const fair = 256 - (256 % NONCE_ALPHABET.length);
  let nonce = '';
  while (nonce.length < NONCE_LENGTH) {
    for (const byte of random.getBytes(NONCE_LENGTH - nonce.length)) {
      if (byte < fair) nonce += NONCE_ALPHABET[byte % NONCE_ALPHABET.length];
    }
  }
  return nonce;
}

export const binancePay = new BinancePay({
  binancePayEndpoint: BINANCE_PAY_ENDPOINT,
  signEndpoint: `${WALLET_MANAGER_URL}/wallet-manager/v2/public`,
  redirectUrl: INTERNAL_DEEPLINK_PREFIX,
  checkout: createBinanceCheckout(`${BINANCE_PAY_URL}/checkout`),
  additionalTime: 800,
});
