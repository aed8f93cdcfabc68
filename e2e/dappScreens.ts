/*
 * Builds a list of named screens, each with an `open` function that brings the wallet to one
 * settled state: a request sheet, a notice or the list of connected dApps. Requests from a site
 * mostly go through `openRequest`, which connects the site, sets the scan's verdict and only then
 * asks. Requests from another device come in through a link, and the notices about returning to a
 * dApp are put straight into the store. Most paths end in a trial click, which waits until a
 * button can be pressed but doesn't press it, so the sheet stays open.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB, MALLORY, MULTICALL3 } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { openPeer } from '../sandbox/openPeer.ts';
import { followLink, home } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';
import { toSignIn } from './siteRequests.ts';
import { pageUrl, type World } from './startWorld.ts';

/**
 * Also the default level in `openRequest`, so a request without a verdict is judged like
 * `community`.
 */
const NO_LEVEL = 5;
/** The server's verdicts on sites: a site's trust level, and whether it is malicious. */
const VERDICTS: Record<string, [level: number, isMalicious: boolean]> = {
  internal: [0, false],
  partner: [1, false],
  'partner-malicious': [1, true],
  verified: [2, false],
  community: [NO_LEVEL, false],
  'community-malicious': [NO_LEVEL, true],
  banned: [13, false],
};

/**
 * The button that confirms a request can be pressed only once the sheet accepts taps. In a sheet without one, another
 * button shows that everything has loaded.
 */
const LAST_BUTTON = /^(Connect|Sign|Confirm|Switch network|Back|Gotcha!|Go to Settings)$/;

/**
 * `void` drops the promise of the answer inside the page, so this returns while the sheet is still
 * open. If the promise were returned, callers would wait for a decision that they themselves make
 * in a later step.
 */
const ask = (wallet: Page, method: string, params: unknown[]) =>
  wallet.evaluate(
    request => void globalThis.walletServices.askAsSite('https://garden.example', request),
    { method, params },
  );

/** Sends a request from a site. The site is connected first, unless the request is to connect. */
const openRequest =
  (method: string, params: unknown[] = [], [level, isMalicious] = [NO_LEVEL, false]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    await wallet.goto(pageUrl('services'));
    await home(wallet).waitFor();
    // A request to connect is what the screen is about, so it must not be answered here.
    if (method !== 'eth_requestAccounts') {
      await ask(wallet, 'eth_requestAccounts', []);
      await press(wallet, 'Connect');
      // "Connect" also matches `LAST_BUTTON`, so a sheet that is still closing could satisfy the
      // final wait in place of the new one.
      await wallet.getByRole('dialog').waitFor({ state: 'detached' });
    }
    // Comes after connecting, so that step runs without the verdict. With `banned` set earlier,
    // there would be no "Connect" to press.
    await sandbox.addFault('/manager/proxy/v3/public/dapps/scan', {
      set: { '/data/domain_level': level, '/data/is_malicious': isMalicious },
    });
    await ask(wallet, method, params);
    // A banned site gets only "Cancel" when it connects, a name that `LAST_BUTTON` leaves out
    // because other sheets have it too. Level 13 with `personal_sign` still waits for
    // `LAST_BUTTON`.
    const isBanned = method === 'eth_requestAccounts' && level === VERDICTS.banned?.[0];
    await wallet
      .getByRole('button', { name: isBanned ? 'Cancel' : LAST_BUTTON })
      .click({ trial: true });
  };

/**
 * `personal_sign` takes the message first and the account second; the typed data requests below
 * take them the other way round.
 */
const MESSAGE = ['Welcome to the garden!', ALICE];
/**
 * The value is 10^18 in hexadecimal, one whole coin of 18 decimals.
 */
const PAYMENT = [{ to: BOB, value: '0xde0b6b3a7640000' }];
const MAIL = {
  types: { Mail: [{ name: 'to', type: 'address' }] },
  primaryType: 'Mail',
  domain: { name: 'Garden', chainId: 2020 },
  message: { to: BOB },
};
/**
 * The value is the largest `uint256`, which amounts to an unlimited allowance. It is a string
 * because the parameters travel as JSON, which has no bigint, and a number would lose digits.
 */
const PERMIT = {
  types: {
    Permit: [
      { name: 'spender', type: 'address' },
      { name: 'value', type: 'uint256' },
    ],
  },
  primaryType: 'Permit',
  domain: { chainId: 2020, verifyingContract: '0x2020000000000000000000000000000000000001' },
  message: { spender: MALLORY, value: `${2n ** 256n - 1n}` },
};
/** Approves all NFTs of a collection that no server knows. */
const APPROVAL = {
  to: '0x2020000000000000000000000000000000000724',
  data: `0xa22cb465${MALLORY.slice(2).padStart(64, '0')}${'1'.padStart(64, '0')}`,
};
/** Revokes Mallory's allowance for Falcon Dollars. */
const REVOCATION = {
  to: '0x2020000000000000000000000000000000000001',
  data: `0x095ea7b3${MALLORY.slice(2).padStart(64, '0')}${''.padStart(64, '0')}`,
};
/** Lists a cheap token many times before an expensive one. */
const PERMIT_OF_MANY = {
  types: {
    PermitBatch: [
      { name: 'details', type: 'Details[]' },
      { name: 'spender', type: 'address' },
    ],
    Details: [
      { name: 'token', type: 'address' },
      { name: 'amount', type: 'uint160' },
    ],
  },
  primaryType: 'PermitBatch',
  domain: { name: 'Permit2', verifyingContract: '0x000000000022d473030f116ddee9f6b43ac78ba3' },
  message: {
    details: [
      ...Array.from({ length: 12 }, () => ({
        token: '0x2020000000000000000000000000000000000002',
        amount: `${10n ** 18n}`,
      })),
      { token: '0x2020000000000000000000000000000000000001', amount: `${2n ** 160n - 1n}` },
    ],
    spender: MALLORY,
  },
};
/**
 * After the four-byte selector come two words of 32 bytes: the offset 0x20 of the list and its
 * length, zero. The call is well formed but holds nothing to show.
 */
const NO_CALLS = `0x82ad56cb${'20'.padStart(64, '0')}${''.padStart(64, '0')}`;
/**
 * Names another domain than garden.example, the site that asks.
 */
const SIGN_IN = toSignIn('bank.example');

/**
 * Makes one screen for each verdict: `dapp-connect` with `partner-malicious` becomes
 * `dapp-connect-partner-malicious`, opened with level 1 and the malicious flag. A new verdict
 * therefore adds a screen to every group that is built here.
 */
const judged = (name: string, method: string, params?: unknown[]): Screen[] =>
  Object.entries(VERDICTS).map(([verdict, says]) => ({
    name: `${name}-${verdict}`,
    device: 'none',
    open: openRequest(method, params, says),
  }));

/** Lets a dApp on another device ask for a sign-in on these chains. */
const openSignIn =
  (chainIds: number[], peer: Pick<Parameters<typeof openPeer>[0], 'origin' | 'isScam'> = {}) =>
  async (wallet: Page, _sandbox: SandboxClient, world: World) => {
    // Nothing is loaded here, unlike in `openRequest`: the wallet must already be open on the
    // page.
    await home(wallet).waitFor();
    // `peer` is spread last, so its `origin` wins over one in `world`, even when it is null.
    const dapp = await openPeer({ ...world, ...peer });
    const { uri } = await dapp.authenticate({
      chains: chainIds.map(id => `eip155:${id}`),
      domain: 'falcon.example',
      uri: 'https://falcon.example/login',
      nonce: 'abcdefgh1',
      statement: 'Welcome back',
    });
    await followLink(wallet, uri);
    await wallet.getByRole('button', { name: LAST_BUTTON }).click({ trial: true });
  };

/** Shows the sheet that says that another app has its response and that the user can return there. */
const openBackToDapp = (actionType: string) => async (wallet: Page) => {
  await wallet.goto(pageUrl('services'));
  await home(wallet).waitFor();
  await wallet.evaluate(type => {
    // The sheet would close by itself before the screenshot.
    const start = globalThis.setTimeout;
    // Drops only timers of exactly 3000 ms and passes on the rest. The returned 0 is never a real
    // timer's id, so clearing it does nothing.
    const startShort = (run: () => void, ms?: number) => (ms === 3000 ? 0 : start(run, ms));
    Object.assign(globalThis, { setTimeout: startShort });
    const payload = { isVisible: true, actionType: type };
    // Must follow the replacement of `setTimeout`, or the sheet could start its real timer first.
    globalThis.walletServices.store.dispatch({ type: 'app/setBackToDAppModal', payload });
  }, actionType);
  await wallet.getByRole('button', { name: 'Gotcha!' }).click({ trial: true });
};

/** Screens of requests from sites and dApps, and the list of those that are connected. */
export const dappScreens: Screen[] = [
  ...judged('dapp-connect', 'eth_requestAccounts'),
  ...judged('dapp-message', 'personal_sign', MESSAGE),
  ...judged('dapp-transaction', 'eth_sendTransaction', PAYMENT),
  {
    name: 'dapp-connect-account',
    device: 'none',
    async open(wallet, sandbox) {
      await openRequest('eth_requestAccounts')(wallet, sandbox);
      await wallet
        .getByRole('dialog')
        .getByRole('button', { name: /^alice\.kel/ })
        .click();
    },
  },
  {
    name: 'dapp-connect-unsafe',
    device: 'none',
    async open(wallet, sandbox) {
      // The same pair as `partner-malicious`, for which the sheet offers a way to proceed.
      await openRequest('eth_requestAccounts', [], [1, true])(wallet, sandbox);
      await press(wallet, 'Proceed anyway (unsafe)');
    },
  },
  {
    name: 'dapp-typed-data',
    device: 'none',
    open: openRequest('eth_signTypedData_v4', [ALICE, MAIL]),
  },
  {
    name: 'dapp-permit',
    device: 'none',
    open: openRequest('eth_signTypedData_v4', [ALICE, PERMIT]),
  },
  {
    name: 'dapp-approval',
    device: 'none',
    open: openRequest('eth_sendTransaction', [APPROVAL]),
  },
  {
    name: 'dapp-permit-of-many',
    device: 'none',
    open: openRequest('eth_signTypedData_v4', [ALICE, PERMIT_OF_MANY]),
  },
  {
    name: 'dapp-revocation',
    device: 'none',
    open: openRequest('eth_sendTransaction', [REVOCATION]),
  },
  {
    name: 'dapp-unreadable-call',
    device: 'none',
    open: openRequest('eth_sendTransaction', [{ to: MULTICALL3, data: NO_CALLS }]),
  },
  {
    name: 'dapp-sign-in-elsewhere',
    device: 'none',
    open: openRequest('personal_sign', [SIGN_IN, ALICE]),
  },
  {
    name: 'dapp-add-network',
    device: 'none',
    open: openRequest('wallet_addEthereumChain', [{ chainId: '0x539' }]),
  },
  {
    name: 'dapp-switch-network',
    device: 'none',
    async open(wallet, sandbox) {
      // Serves to connect the site and leaves a notice, which the next step closes. 0x539 is chain
      // 1337.
      await openRequest('wallet_addEthereumChain', [{ chainId: '0x539' }])(wallet, sandbox);
      await press(wallet, 'Gotcha!');
      // Turns on chain 1 beside 2020, so that the site asks for a network that is active in the
      // wallet.
      await wallet.evaluate(() => {
        const { store, updateActiveNetworks } = globalThis.walletServices;
        return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
      });
      // Asks directly, since `openRequest` would load the page again and repeat the connection.
      await ask(wallet, 'wallet_switchEthereumChain', [{ chainId: '0x1' }]);
      await wallet.getByRole('button', { name: 'Switch network' }).click({ trial: true });
    },
  },
  { name: 'peer-sign-in', device: 'none', open: openSignIn([2020]) },
  { name: 'peer-sign-in-flagged', device: 'none', open: openSignIn([2020], { isScam: true }) },
  { name: 'peer-sign-in-unproven', device: 'none', open: openSignIn([2020], { origin: null }) },
  { name: 'peer-network-off', device: 'none', open: openSignIn([1]) },
  { name: 'peer-networks-off', device: 'none', open: openSignIn([1, 2021]) },
  { name: 'peer-network-unknown', device: 'none', open: openSignIn([999_999]) },
  { name: 'peer-connected', device: 'none', open: openBackToDapp('session_request') },
  { name: 'peer-confirmed', device: 'none', open: openBackToDapp('sign_message') },
  {
    name: 'dapp-sessions',
    device: 'none',
    async open(wallet, sandbox) {
      // Any request other than to connect would do: what counts is that it leaves a connected site
      // for the list.
      await openRequest('wallet_addEthereumChain', [{ chainId: '0x539' }])(wallet, sandbox);
      await press(wallet, 'Gotcha!');
      await press(wallet, 'Settings');
      // The button's name goes on with the number of connected sites, hence a pattern for its
      // start only.
      await press(wallet, /^Connected dApps/);
    },
  },
];
