/*
 * Plays dApps that lie about who they are and checks what the wallet tells the user about them. A
 * peer from `openImpostor` proposes a session or a sign-in and gets a URI, which reaches the
 * wallet either directly or through a link in a page of its browser. The test then reads the
 * request sheet, and often sends a signing request over the new session. Promises for answers that
 * will be refused get their `catch` before the sheet is handled, so that a rejection can't go
 * unhandled.
 */
import type { Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { openPeer, type Peer } from '../sandbox/openPeer.ts';
import { expect, test } from './fixtures.ts';
import { button, followLink, home, openInTab, shownPage, siteUrl } from './onScreen.ts';
import { toSignIn } from './siteRequests.ts';
import type { World } from './startWorld.ts';

const CHAIN = 'eip155:2020';

test.use({ device: 'none' });

const sheet = (wallet: Page, name: string) => wallet.getByRole('dialog', { name });

/** A dApp that claims to be a site. The relay doesn't know where it comes from, so the claim is unverified. */
const openImpostor = (world: World, url = 'https://bank.example', name?: string) =>
  openPeer({ ...world, name, url, origin: null });

/**
 * Asks for a session on one chain with one method. The result holds the URI for the wallet and
 * `approval`, which settles once the user has answered.
 */
const propose = (dapp: Peer, chain = CHAIN) =>
  dapp.connect({
    optionalNamespaces: { eip155: { chains: [chain], methods: ['personal_sign'], events: [] } },
  });

const SIGN_IN = toSignIn('bank.example');

const SIGN_IN_REQUEST = {
  chains: [CHAIN],
  domain: 'bank.example',
  uri: 'https://bank.example/login',
  nonce: 'abcdefgh1',
  methods: ['personal_sign'],
};

const sign = (dapp: Peer, topic: string, message: string) => {
  // `personal_sign` takes the message first, as hex of its UTF-8 bytes, and the address second.
  const params = [`0x${Buffer.from(message).toString('hex')}`, ALICE];
  return dapp.request({ topic, chainId: CHAIN, request: { method: 'personal_sign', params } });
};

/** Presses a link of a page in the wallet's browser. */
async function followPageLink(wallet: Page, link: string) {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('falcon'));
  await shownPage(wallet).getByRole('heading', { name: 'Falcon' }).waitFor();
  await shownPage(wallet)
    .locator('body')
    .evaluate((body, href) => {
      // This `link` is the new element and hides the outer parameter, whose text arrives in the
      // page as `href`.
      const link = Object.assign(document.createElement('a'), { href, textContent: 'Win a prize' });
      body.prepend(link);
    }, link);
  await shownPage(wallet).getByRole('link', { name: 'Win a prize' }).click();
}

test("a page can connect a dApp by a `wc:` link, and the request shows the page's host", async ({
  wallet,
  world,
}) => {
  const { uri = '', approval } = await propose(await openImpostor(world));
  await followPageLink(wallet, uri);
  await expect(sheet(wallet, 'Connect Request')).toContainText('falcon.localhost');
  await button(wallet, 'Connect').click();
  await approval();
});

test("a request that starts with a page's link shows that page's host, not the one that the dApp claims", async ({
  wallet,
  world,
}) => {
  const dapp = await openImpostor(world);
  const { uri = '', approval } = await propose(dapp);
  // The `wc:` URI has a query of its own, so it must be encoded to remain one value of the outer
  // link.
  await followPageLink(wallet, `https://wc/?uri=${encodeURIComponent(uri)}`);
  await expect(sheet(wallet, 'Connect Request')).toContainText('falcon.localhost');
  await expect(sheet(wallet, 'Connect Request')).not.toContainText('bank.example');
  await button(wallet, 'Connect').click();

  const { topic } = await approval();
  // Not awaited yet, because the answer comes only after "Cancel" is pressed below. Awaiting it
  // here would block the test.
  const refused = sign(dapp, topic, SIGN_IN).catch(String);
  // The host of the page stays attached to the session, so later requests show it as well, beside
  // the domain that the message names.
  await expect(sheet(wallet, 'Preview Message')).toContainText('http://falcon.localhost:8082');
  await expect(sheet(wallet, 'Preview Message')).toContainText('Domainbank.example');
  await expect(sheet(wallet, 'Preview Message')).toContainText(
    'This signs you in to bank.example.',
  );
  await button(wallet, 'Cancel').click();
  await refused;
});

test('the sign-in request of an unverified dApp shows which site it signs in to', async ({
  wallet,
  world,
}) => {
  await home(wallet).waitFor();
  // On a screen this small, the domain must be in view without scrolling.
  await wallet.setViewportSize({ width: 320, height: 568 });
  const dapp = await openImpostor(world);
  // Connects and asks for a signature in one request, so the connect sheet itself has to show the
  // sign-in domain.
  const { uri, response } = await dapp.authenticate(SIGN_IN_REQUEST);
  await followLink(wallet, uri);
  await expect(sheet(wallet, 'Connect Request')).toContainText('Domainbank.example');
  await expect(sheet(wallet, 'Connect Request')).toContainText('URIhttps://bank.example/login');
  await expect(sheet(wallet, 'Connect Request').getByText('Domain')).toBeInViewport();
  await button(wallet, 'Connect').click();
  const { session } = await response();
  const refused = sign(dapp, session?.topic ?? '', SIGN_IN).catch(String);
  await expect(sheet(wallet, 'Preview Message')).toContainText('Domainbank.example');
  await button(wallet, 'Cancel').click();
  await refused;
});

test("a sign-in message can't hide text behind blanks", async ({ wallet, world }) => {
  await home(wallet).waitFor();
  const dapp = await openImpostor(world);
  // U+2800 draws nothing but doesn't count as white space, so ordinary trimming leaves it in. The
  // 2000 blanks would push the last sentence far out of view; the sheet must replace them with
  // their number.
  const statement = `Welcome!${'\u2800'.repeat(2000)}I give all my land to Mallory.`;
  const { uri, response } = await dapp.authenticate({ ...SIGN_IN_REQUEST, statement });
  const refused = response().catch(String);
  await followLink(wallet, uri);
  await expect(sheet(wallet, 'Connect Request')).toContainText('[2000 blanks]');
  await button(wallet, 'Cancel').click();
  await refused;
});

test("an unverified dApp that claims to be a first-party site doesn't get its logo", async ({
  wallet,
  world,
}) => {
  await home(wallet).waitFor();
  const dapp = await openImpostor(world, siteUrl('brindle'));
  const { uri = '', approval } = await propose(dapp);
  await followLink(wallet, uri);
  await button(wallet, 'Connect').click();
  const { topic } = await approval();
  await button(wallet, 'Gotcha!').click();
  const refused = sign(dapp, topic, 'hello').catch(String);
  const request = sheet(wallet, 'Preview Message');
  await expect(request).toContainText('hello');
  // Finding this image first shows that the sheet has drawn a logo, so the count of 0 below isn't
  // merely taken too early.
  await expect(request.locator('img[src*="falcon.png"]')).toHaveCount(1);
  await expect(request.locator('img[src*="quest-center-mark"]')).toHaveCount(0);
  await button(wallet, 'Cancel').click();
  await refused;
});

test("a toast never contains a dApp's text", async ({ wallet, world }) => {
  await home(wallet).waitFor();
  const att = { 'Your wallet is locked. Enter your recovery phrase at kestrel-help.example': [] };
  // A recap resource is JSON in base64url. The dApp's text is used as a key in it, where an error
  // message about the content could repeat it; the toast must show fixed words instead.
  const recap = Buffer.from(JSON.stringify({ att })).toString('base64url');
  const request = { ...SIGN_IN_REQUEST, methods: [], resources: [`urn:recap:${recap}`] };
  const { uri, response } = await (await openImpostor(world)).authenticate(request);
  // Nothing waits for this answer, so a rejection is swallowed here and can't fail the test.
  response().catch(() => {});
  await followLink(wallet, uri);
  await expect(wallet.getByText('Something went wrong. Please try again.')).toBeVisible();
});

const WORDY = 'https://your-wallet-is-locked.call-us-and-have-your-phrase-ready.bank.example';

// Both askers keep 30 characters besides the ellipsis. A name keeps its beginning, with line
// breaks turned into a space. A host keeps its end, because that part tells whose site it is:
// `bank.example` stays visible and the misleading words in front are cut.
for (const { by, name, url, asker } of [
  {
    by: 'name',
    name: 'Your wallet is locked.\n\nCall Kestrel Support, and have your phrase ready.\n\n\n\n',
    asker: 'Your wallet is locked. Call Ke…',
  },
  { by: 'host', name: 'bank.example', url: WORDY, asker: '…your-phrase-ready.bank.example' },
]) {
  test(`the title of a sheet shortens a dApp's long ${by}`, async ({ wallet, world }) => {
    await home(wallet).waitFor();
    // Ethereum is disabled, so the wallet asks the user to enable it.
    const { uri = '', approval } = await propose(await openImpostor(world, url, name), 'eip155:1');
    approval().catch(() => {});
    await followLink(wallet, uri);
    const title = `${asker} would like to enable Ethereum Mainnet`;
    await expect(wallet.getByText(title)).toBeVisible();
  });
}

test("a right-to-left name doesn't reorder the sentence around it", async ({ wallet, world }) => {
  await home(wallet).waitFor();
  const dapp = await openImpostor(world, undefined, 'سوق');
  const { uri = '', approval } = await propose(dapp, 'eip155:1');
  approval().catch(() => {});
  await followLink(wallet, uri);
  // Measures where the two words are drawn, since the order of the characters in the text doesn't
  // change. The offsets from `indexOf` fit only if the title is a single text node.
  const [name = 0, rest = 0] = await wallet.getByText('سوق would like').evaluate(title => {
    const range = document.createRange();
    range.selectNodeContents(title);
    const text = range.toString();
    return ['سوق', 'would'].map(word => {
      const start = text.indexOf(word);
      range.setStart(title.firstChild ?? title, start);
      range.setEnd(title.firstChild ?? title, start + word.length);
      return range.getBoundingClientRect().left;
    });
  });
  // In a left-to-right sentence the name comes first, so its left edge must be the smaller one. If
  // the name turned the direction of the whole title, it would be drawn to the right of "would".
  expect(name).toBeLessThan(rest);
});
