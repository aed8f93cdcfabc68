import type { Page } from '@playwright/test';
import { toQuantity, verifyMessage } from 'ethers';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { openPeer, type Peer } from '../sandbox/openPeer.ts';
import { expect, test } from './fixtures.ts';
import { button, home } from './onScreen.ts';

const CHAIN = 'eip155:2020';
const METHODS = ['personal_sign', 'eth_sendTransaction', 'eth_signTypedData_v4'];
const optionalNamespaces = {
  eip155: { chains: [CHAIN], methods: METHODS, events: ['accountsChanged', 'chainChanged'] },
};

test.use({ device: 'none' });

const sheet = (page: Page, name: string) => page.getByRole('dialog', { name });

/** Plays the system that hands the app a link. */
const follow = (wallet: Page, link: string) =>
  wallet.evaluate(detail => dispatchEvent(new CustomEvent('applink', { detail })), link);

/** The dApp shows its code, which opens the wallet as a link. */
async function connect(wallet: Page, dapp: Peer) {
  const { uri = '', approval } = await dapp.connect({ optionalNamespaces });
  await follow(wallet, uri);
  await button(wallet, 'Connect').click();
  return approval();
}

test('a dApp on another device connects, has messages signed and coins sent', async ({
  wallet,
  world,
  sandbox,
}) => {
  const dapp = await openPeer(world);
  await home(wallet).waitFor();
  const { topic, namespaces } = await connect(wallet, dapp);
  expect(namespaces.eip155?.accounts).toEqual([`${CHAIN}:${ALICE}`]);
  await expect(sheet(wallet, 'Connected')).toBeVisible();
  await button(wallet, 'Gotcha!').click();

  const ask = (method: string, params: unknown[]) =>
    dapp.request<string>({ topic, chainId: CHAIN, request: { method, params } });
  const signed = ask('personal_sign', ['0x68656c6c6f', ALICE]);
  await expect(sheet(wallet, 'Preview Message')).toContainText('hello');
  await button(wallet, 'Sign').click();
  expect(verifyMessage('hello', await signed)).toBe(ALICE);

  const sent = ask('eth_sendTransaction', [
    { from: ALICE, to: BOB, value: toQuantity(10n ** 18n) },
  ]);
  await button(wallet, 'Confirm').click();
  await sandbox.rpc(2020, 'evm_mine');
  expect(await sandbox.rpc(2020, 'eth_getTransactionReceipt', await sent)).toMatchObject({
    status: '0x1',
  });

  const refused = ask('personal_sign', ['0x68656c6c6f', ALICE]);
  await button(wallet, 'Cancel').click();
  await expect(refused).rejects.toMatchObject({ code: 4001 });
});
