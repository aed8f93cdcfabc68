/*
 * Plays both ends of WalletConnect sessions: a Peer acts as the dApp inside the test, while
 * Playwright clicks through the wallet's pages. A dApp call yields a link, the wallet follows it,
 * and the dApp's promise settles once somebody has answered the sheet. Requests are therefore
 * started without await, answered in the wallet and awaited last. Signatures are checked with
 * ethers against the account's address. Listeners for session events are attached before the step
 * that causes the event.
 */
import { writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { toQuantity, verifyMessage, verifyTypedData } from 'ethers';
import encodeQR from 'qr';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { openPeer, type Peer } from '../sandbox/openPeer.ts';
import { launchWithCamera, pickPhoto, showToCamera } from './camera.ts';
import { expect, test } from './fixtures.ts';
import { button, followLink, heading, home, leaveFor, unlock } from './onScreen.ts';

/**
 * Chains are written as namespace and decimal chain id. The number 2020 has to agree with the
 * domain of MAIL and with the chain that sandbox.rpc is asked about.
 */
const CHAIN = 'eip155:2020';
const ETHEREUM = 'eip155:1';
const METHODS = ['personal_sign', 'eth_sendTransaction', 'eth_signTypedData_v4'];
/**
 * Being optional, these are an offer from which the wallet may approve a part. The tests expect
 * accounts on CHAIN alone, although ETHEREUM is offered too.
 */
const optionalNamespaces = {
  eip155: {
    chains: [CHAIN, ETHEREUM],
    methods: METHODS,
    events: ['accountsChanged', 'chainChanged'],
  },
};
/**
 * In the shape that verifyTypedData takes. Ethers derives the primary type from the types, but the
 * wallet has to be told, so the request adds primaryType.
 */
const MAIL = {
  domain: { name: 'Falcon', chainId: 2020 },
  types: { Mail: [{ name: 'to', type: 'address' }] },
  message: { to: BOB },
};

// The launch options belong to the worker, and Playwright refuses to change such options inside a
// describe block. So the camera is set up for the whole file, though one test uses it.
test.use({ device: 'none', launchOptions: [launchWithCamera, { scope: 'worker' }] });

const sheet = (page: Page, name: string) => page.getByRole('dialog', { name });

/** Connects a dApp, whose link opens the wallet. */
async function connect(wallet: Page, dapp: Peer) {
  await home(wallet).waitFor();
  // The link is available at once, but approval() settles only after the user's answer. Awaiting
  // it before the click on Connect would block the test for good.
  const { uri = '', approval } = await dapp.connect({ optionalNamespaces });
  await followLink(wallet, uri);
  await button(wallet, 'Connect').click();
  const session = await approval();
  // The sheet soon closes by itself, on a fast machine before it has stopped moving. A normal click would wait for
  // that.
  await button(wallet, 'Gotcha!').dispatchEvent('click');
  return session;
}

/**
 * The hex digits are the bytes of "hello": 68 h, 65 e, 6c l, 6c l, 6f o. The promise stays pending
 * until the wallet answers, so callers click first and await it afterwards.
 */
const sign = (dapp: Peer, topic: string) =>
  dapp.request<string>({
    topic,
    chainId: CHAIN,
    request: { method: 'personal_sign', params: ['0x68656c6c6f', ALICE] },
  });

test('a dApp on another device connects, has messages signed and coins sent', async ({
  wallet,
  world,
  sandbox,
}) => {
  const dapp = await openPeer(world);
  const { topic, namespaces } = await connect(wallet, dapp);
  expect(namespaces.eip155?.accounts).toEqual([`${CHAIN}:${ALICE}`]);

  const ask = (method: string, params: unknown[]) =>
    dapp.request<string>({ topic, chainId: CHAIN, request: { method, params } });
  const signed = sign(dapp, topic);
  await expect(sheet(wallet, 'Preview Message')).toContainText('hello');
  await button(wallet, 'Sign').click();
  // Recovers the signer from the text and the signature. Ethers returns the address in mixed-case
  // checksum form, so ALICE must be written that way as well.
  expect(verifyMessage('hello', await signed)).toBe(ALICE);

  const { domain, types, message } = MAIL;
  // The method takes the signer first, and the typed data as JSON text rather than as an object.
  const typed = ask('eth_signTypedData_v4', [
    ALICE,
    JSON.stringify({ ...MAIL, primaryType: 'Mail' }),
  ]);
  await button(wallet, 'Sign').click();
  expect(verifyTypedData(domain, types, message, await typed)).toBe(ALICE);

  // 10n ** 18n is one whole coin in the smallest unit, sent as the hex quantity 0xde0b6b3a7640000.
  const sent = ask('eth_sendTransaction', [
    { from: ALICE, to: BOB, value: toQuantity(10n ** 18n) },
  ]);
  await button(wallet, 'Confirm').click();
  await sandbox.rpc(2020, 'evm_mine');
  // A reverted transaction has a receipt too, with status 0x0, so the existence of a receipt would
  // prove too little.
  expect(await sandbox.rpc(2020, 'eth_getTransactionReceipt', await sent)).toMatchObject({
    status: '0x1',
  });

  // The expectation is attached before the click, so that the rejection finds a handler as soon as
  // it comes. 4001 is the standard code for a request that the user has rejected.
  const refused = expect(sign(dapp, topic)).rejects.toMatchObject({ code: 4001 });
  await button(wallet, 'Cancel').click();
  await refused;
});

// Defines the same test twice. With the photo, no camera permission is granted, so that way has to
// work without one.
for (const way of ['camera', 'photo'] as const) {
  test.describe(`read from a ${way}`, () => {
    test.use({ permissions: way === 'camera' ? ['camera'] : [] });

    test('the QR code of a dApp connects it, even while servers are slow', async ({
      page: wallet,
      world,
      sandbox,
    }) => {
      // The list of networks doesn't load.
      await sandbox.addFault('/manager/proxy/public/v1/configs', { hold: true });
      // The fault must be in place before the first load, so this test opens the app itself.
      await wallet.goto('/');
      const dapp = await openPeer(world);
      const { uri = '', approval } = await dapp.connect({ optionalNamespaces });
      const picture = test.info().outputPath('code.gif');
      // The line break before the link makes the scanned text differ from the bare link, and the
      // wallet has to cope with it.
      writeFileSync(picture, encodeQR(`\n${uri}`, 'gif', { scale: 4 }));
      // The camera must already show the code when scanning starts, whereas a photo can be picked
      // only once the scanner is open.
      if (way === 'camera') await showToCamera(wallet, picture);
      await button(wallet, 'Scan').click();
      if (way === 'photo') await pickPhoto(wallet, picture);
      await button(wallet, 'Connect').click();
      expect((await approval()).namespaces.eip155?.accounts).toEqual([`${CHAIN}:${ALICE}`]);
      await expect(home(wallet)).toBeVisible();
    });
  });
}

/** Resolves once the dApp knows that its session is over. */
const hearEnd = (dapp: Peer) => new Promise(resolve => dapp.once('session_delete', resolve));

test('a dApp signs in the account that the user chooses, and is disconnected when that account is removed', async ({
  wallet,
  world,
}) => {
  await home(wallet).waitFor();
  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  await button(wallet, 'Add & Manage Wallets').click();
  await button(wallet, 'Add Address').click();

  const dapp = await openPeer(world);
  // Asks for a signed login and a session in one step. As with connect, response() settles after
  // the user's answer.
  const { uri, response } = await dapp.authenticate({
    chains: [CHAIN, ETHEREUM],
    domain: 'falcon.example',
    uri: 'https://falcon.example/login',
    nonce: 'abcdefgh1',
    statement: 'Welcome back',
    methods: METHODS,
  });
  await followLink(wallet, uri);
  const request = sheet(wallet, 'Connect Request');
  await expect(request).toContainText('Welcome back');
  // The sheet starts with bob.kel. Switching to alice.kel shows that the signature and the session
  // follow the choice made here.
  await request.getByRole('button', { name: /^bob\.kel/ }).click();
  await wallet.getByRole('radio', { name: /^alice\.kel/ }).click();
  await button(wallet, 'Connect').click();
  // A refusal may leave auths undefined. The default turns that into an empty list, and the check
  // below into a readable error.
  const { auths: [auth] = [], session } = await response();
  if (!auth) throw new Error('The dApp received no sign-in');
  const { iss } = auth.p;
  // The response carries the fields and the signature, not the signed text, so the text is rebuilt
  // for the issuer that signed it.
  const message = dapp.formatAuthMessage({ request: auth.p, iss });
  expect(verifyMessage(message, auth.s.s)).toBe(ALICE);
  expect(session?.namespaces.eip155?.accounts).toEqual([`${CHAIN}:${ALICE}`]);

  const end = hearEnd(dapp);
  await button(wallet, 'Manage').click();
  await button(wallet, 'Remove alice.kel').click();
  await end;
});

test('in single-chain mode, a dApp is notified when the wallet changes its network', async ({
  wallet,
  world,
}) => {
  await home(wallet).waitFor();
  await button(wallet, 'Settings').click();
  await button(wallet, 'Preferences').click();
  const isSingle = wallet.getByRole('switch', { name: /^Single chain mode/ });
  await isSingle.click();
  await expect(isSingle).toBeChecked();
  // Returns to the home screen by a fresh load, so the mode must have been stored to take effect.
  await wallet.goto('/');
  const dapp = await openPeer(world);
  const { topic, namespaces } = await connect(wallet, dapp);
  expect(namespaces.eip155?.chains).toEqual([CHAIN]);
  const told = new Promise(resolve => dapp.once('session_event', resolve));
  await button(wallet, 'Network: Kestrel Mainnet').click();
  await wallet.getByRole('radio', { name: 'Ethereum Mainnet' }).click();
  // The event carries the bare number, so eip155:1 arrives as 1.
  expect(await told).toMatchObject({
    topic,
    params: { event: { name: 'chainChanged', data: 1 } },
  });
  // Read once, without polling: the session must already include the new chain when the event is
  // heard.
  expect(dapp.session.get(topic).namespaces.eip155?.accounts).toContain(`${ETHEREUM}:${ALICE}`);
});

test('a dApp stays connected after a restart, until either side disconnects', async ({
  wallet,
  world,
}) => {
  const dapp = await openPeer(world);
  const { topic } = await connect(wallet, dapp);
  // Unloads the app, so the request is made while no wallet is running and must be delivered after
  // the next start.
  await wallet.goto('about:blank');
  const signed = sign(dapp, topic);
  await wallet.goto('/');
  await button(wallet, 'Sign').click();
  expect(verifyMessage('hello', await signed)).toBe(ALICE);

  await button(wallet, 'Settings').click();
  await button(wallet, 'Connected dApps 1').click();
  const end = hearEnd(dapp);
  await button(wallet, 'Disconnect all').click();
  await button(wallet, 'Yes').click();
  await end;
  await expect(button(wallet, 'Connected dApps 0')).toBeVisible();

  // Back to the home screen, for which connect() waits.
  await wallet.goto('/');
  const again = await connect(wallet, dapp);
  await button(wallet, 'Settings').click();
  await expect(button(wallet, 'Connected dApps 1')).toBeVisible();
  // Now the dApp ends the session. The open settings screen has to lower its count without a
  // reload.
  await dapp.disconnect({ topic: again.topic, reason: { code: 6000, message: 'Bye' } });
  await expect(button(wallet, 'Connected dApps 0')).toBeVisible();
});

test.describe('behind a PIN', () => {
  test.use({ device: 'pin' });

  test('a sheet that a dApp has opened closes when the wallet locks', async ({ wallet, world }) => {
    await unlock(wallet);
    const site = { domain: 'falcon.example', uri: 'https://falcon.example/login' };
    const dapp = await openPeer(world);
    const { uri } = await dapp.authenticate({ ...site, chains: [ETHEREUM], nonce: 'abcdefgh1' });
    await followLink(wallet, uri);
    // A trial click waits until the button could be clicked, but doesn't click. This proves that
    // the sheet is open before the wallet locks; otherwise the last check could pass without it.
    await button(wallet, 'Go to Settings').click({ trial: true });
    await leaveFor(wallet, 121);
    await expect(heading(wallet, 'Enter PIN code')).toBeVisible();
    await expect(button(wallet, 'Go to Settings')).toBeHidden();
  });

  test("a dApp's request appears after the unlock, even if the connection died meanwhile", async ({
    wallet,
    world,
    sandbox,
  }) => {
    await unlock(wallet);
    const dapp = await openPeer(world);
    const { topic } = await connect(wallet, dapp);
    // The connection fails before the request is made, and the wallet locks after it. The Sign
    // button can then appear only if the wallet catches up.
    await sandbox.freezeRelay();
    const signed = sign(dapp, topic);
    await leaveFor(wallet, 121);
    await unlock(wallet);
    await button(wallet, 'Sign').click();
    expect(verifyMessage('hello', await signed)).toBe(ALICE);
  });
});

test.describe('behind biometrics', () => {
  test.use({ device: 'biometrics' });

  test('resetting the wallet on its lock screen disconnects its dApps and deletes their data', async ({
    wallet,
    world,
  }) => {
    await button(wallet, 'Use fingerprint').click();
    const dapp = await openPeer(world);
    await connect(wallet, dapp);
    // A reload locks the wallet again. Cancelling the fingerprint prompt leads to the lock
    // screen's own buttons.
    await wallet.reload();
    await button(wallet, 'Cancel').click();
    const end = hearEnd(dapp);
    await button(wallet, 'Reset App').click();
    await button(wallet, 'Yes, delete now').click();
    await end;
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    // Polled below, since the stored keys may outlive the moment at which the dApp hears of the
    // end.
    const findLeft = () =>
      wallet.evaluate(() => Object.keys(localStorage).filter(key => /walletconnect:/.test(key)));
    await expect.poll(findLeft).toEqual([]);
  });
});
