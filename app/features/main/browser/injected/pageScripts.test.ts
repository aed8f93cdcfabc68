/*
 * Tests the scripts that run inside web pages, without a browser. `openPage` installs the provider
 * in a fake page, whose channel collects the requests in `posted`. A test reads an id from there
 * and answers through `hear`, which dispatches the kind of message that the wallet posts.
 * `postMetadata` gets a plain stub of a page instead, and the generated JSON is compared with a
 * fresh build.
 */
import { buildPageScripts } from '../../../../../scripts/pages/buildPageScripts';
import { installProvider } from './installProvider';
import scripts from './pageScripts.json';
import { postMetadata } from './postMetadata';
import type { WalletPage } from './WalletPage';

/**
 * `WalletPage` types `ethereum` as `unknown`, so this names the part that the tests call.
 */
interface Provider {
  request(request: { method: string; params?: unknown }): Promise<unknown>;
  on(event: string, listener: (value: unknown) => void): Provider;
}

const WALLET = { name: 'Wallet', icon: 'data:,', rdns: 'example.wallet' };

/**
 * The page is a real `EventTarget`, because the provider both listens to it and dispatches events
 * on it.
 */
function openPage() {
  const posted: { payload: { id: number; method: string; params: unknown } }[] = [];
  const page = Object.assign(new EventTarget(), {
    origin: 'https://falcon.example',
    ReactNativeWebView: { postMessage: (text: string) => posted.push(JSON.parse(text)) },
  }) as unknown as WalletPage & { ethereum: Provider };
  // The listener has to be added before `installProvider` runs, which already announces the wallet
  // once.
  const announced: CustomEvent['detail'][] = [];
  page.addEventListener('eip6963:announceProvider', event =>
    announced.push((event as CustomEvent).detail),
  );
  // The provider ignores messages whose `source` isn't the page, so that is the default. A test
  // passes another object to imitate a frame.
  const hear = (type: string, data: unknown, source: unknown = page) =>
    page.dispatchEvent(
      Object.assign(new Event('message'), { source, data: { isWalletEvent: true, type, data } }),
    );
  installProvider(page, WALLET);
  return { page, provider: page.ethereum, posted, announced, hear };
}

// The app reads its scripts from the JSON, so an edited source changes nothing there until the
// file is generated again.
test('pageScripts.json is up to date with its sources', () => {
  // When this fails, run "npx node scripts/pages/writePageScripts.ts".
  expect(scripts).toEqual(buildPageScripts());
});

test('each request gets its own response, in whatever order the responses come', async () => {
  const { provider, posted, hear } = openPage();
  const chain = provider.request({ method: 'eth_chainId' });
  const signature = provider.request({ method: 'personal_sign', params: ['0x01'] });
  // `request` posts before it first yields, so the messages can be checked without awaiting
  // anything. Omitted `params` are sent as an empty list.
  expect(posted).toEqual([
    {
      type: 'json-rpc',
      origin: 'https://falcon.example',
      payload: { jsonrpc: '2.0', id: expect.any(Number), method: 'eth_chainId', params: [] },
    },
    expect.objectContaining({
      payload: expect.objectContaining({ method: 'personal_sign', params: ['0x01'] }),
    }),
  ]);
  // Ids start at a random number, so they can only be read from the posted messages.
  const [first, second] = posted.map(({ payload }) => payload.id);
  const error = { code: 4001, message: 'User Rejected Request' };
  // The second request is answered first. Matching by order instead of by id would reject the
  // wrong promise.
  hear('walletJsonRpcResponse', { id: second, error });
  hear('walletJsonRpcResponse', { id: first, result: '0x7e4' });
  await expect(signature).rejects.toMatchObject(error);
  await expect(chain).resolves.toBe('0x7e4');
});

test('after "Back", a restored page can repeat its lost requests, but goes on waiting for a transaction', async () => {
  const { page, provider, posted, hear } = openPage();
  const show = (persisted: boolean) =>
    page.dispatchEvent(Object.assign(new Event('pageshow'), { persisted }));
  // Stays pending through both `pageshow` events below, until its answer comes.
  const payment = provider.request({ method: 'eth_sendTransaction', params: [{}] });
  const chain = provider.request({ method: 'eth_chainId' });
  const [sent, asked] = posted.map(({ payload }) => payload.id);
  // The first time that the page is shown.
  show(false);
  hear('walletJsonRpcResponse', { id: asked, result: '0x7e4' });
  await expect(chain).resolves.toBe('0x7e4');

  // Requested only now, so that it is pending when the page is restored. `chain` has already been
  // settled.
  const receipt = provider.request({ method: 'eth_getTransactionReceipt', params: ['0x1'] });
  show(true);
  await expect(receipt).rejects.toMatchObject({ code: 4900 });
  // The restored page has kept this id, so the late answer still reaches the payment.
  hear('walletJsonRpcResponse', { id: sent, result: '0x1' });
  await expect(payment).resolves.toBe('0x1');
});

test('accounts and networks are announced only when they change, and only if the wallet posted them', async () => {
  const { page, provider, posted, hear } = openPage();
  const news: unknown[] = [];
  for (const event of ['connect', 'accountsChanged', 'chainChanged']) {
    provider.on(event, value => news.push([event, value]));
  }
  // The answer teaches the provider the accounts without an event. Hearing `0xa` again below is
  // therefore no news.
  const known = provider.request({ method: 'eth_accounts' });
  hear('walletJsonRpcResponse', { id: posted[0]?.payload.id, result: ['0xa'] });
  await known;

  // Comes from a frame. If it were accepted, `0xbad` would appear in the news.
  hear('walletAccountsChanged', ['0xbad'], { frameOf: page });
  hear('walletAccountsChanged', ['0xa']);
  // 2020 is `0x7e4`. This first network emits `connect`, and also `chainChanged` because the
  // accounts are already known. The repeated message emits nothing.
  hear('walletChainChanged', 2020);
  hear('walletChainChanged', 2020);
  hear('walletChainChanged', 1);
  // An empty list differs from `0xa`, so losing all accounts is announced.
  hear('walletAccountsChanged', []);
  expect(news).toEqual([
    ['connect', { chainId: '0x7e4' }],
    ['chainChanged', '0x7e4'],
    ['chainChanged', '0x1'],
    ['accountsChanged', []],
  ]);
});

test('while a page is being connected, `chainChanged` fires only if the page knew another network', () => {
  const { provider, hear } = openPage();
  const news: unknown[] = [];
  for (const event of ['accountsChanged', 'chainChanged']) {
    provider.on(event, value => news.push(value));
  }
  // Neither a network nor accounts are known yet, so `chainChanged` is held back. The next network
  // differs from a known one and is announced, although there are still no accounts.
  hear('walletChainChanged', 2020);
  expect(news).toEqual([]);
  hear('walletChainChanged', 1);
  hear('walletAccountsChanged', ['0xa']);
  expect(news).toEqual(['0x1', ['0xa']]);
});

test('a page that asks for EIP-6963 providers finds the wallet', () => {
  const { page, provider, announced } = openPage();
  page.dispatchEvent(new Event('eip6963:requestProvider'));
  // One announcement from the installation and one in answer to the request.
  expect(announced).toHaveLength(2);
  expect(announced[1]).toEqual({ info: { ...WALLET, uuid: expect.any(String) }, provider });
  expect(announced[1].info.uuid).toMatch(
    /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-a[\da-f]{3}-[\da-f]{12}$/,
  );
});

// The last matching icon link wins, even if it is empty: `/a.png` isn't used as a fallback. A
// relative path is joined to the origin, so `/swap` plays no part in it.
test.each([
  ['an icon at an absolute path', [['icon', '/favicon.ico']], 'https://falcon.example/favicon.ico'],
  ['an icon at a relative path', [['icon', 'img/icon.png']], 'https://falcon.example/img/icon.png'],
  [
    'an icon at a full URL',
    [['shortcut icon', 'https://cdn.example/a.png']],
    'https://cdn.example/a.png',
  ],
  ['only a touch icon', [['apple-touch-icon', '/touch.png']], undefined],
  [
    'an empty URL in its last icon link',
    [
      ['icon', '/a.png'],
      ['icon', ''],
    ],
    undefined,
  ],
])('the icon URL that is posted for a page with %s', (_what, links, icon) => {
  const postMessage = jest.fn();
  const attributes = links.map(([rel, href]) => ({ rel, href }) as Record<string, string>);
  postMetadata({
    origin: 'https://falcon.example',
    location: { origin: 'https://falcon.example', href: 'https://falcon.example/swap?of=1' },
    document: {
      title: 'Falcon',
      // Returns every link whatever the selector, which leaves the choice by `rel` to
      // `postMetadata`.
      querySelectorAll: () =>
        attributes.map(link => ({ getAttribute: (name: string) => link[name] })),
    },
    ReactNativeWebView: { postMessage },
  } as unknown as WalletPage);
  // An `undefined` icon is dropped from the JSON, and `toEqual` treats a missing key as equal to
  // `undefined`.
  expect(JSON.parse(postMessage.mock.calls[0][0])).toEqual({
    type: 'kestrel-wallet-get-metadata',
    origin: 'https://falcon.example',
    payload: { name: 'Falcon', url: 'https://falcon.example/swap?of=1', icon },
  });
});
