/*
 * Compares the requests to `/ziveder` that a signature causes with a key made there and with the
 * local key of the same wallet. `addZivederWallet` has to run first, because it adds the wallet
 * whose address `sign` then looks up. Each signature is counted from its own mark, so that signing
 * in and creating the key don't count.
 */
import { pageUrl } from '../../e2e/startWorld.ts';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { Comparison } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';

export const comparison: Comparison = {
  measured: 'Requests for a signature with a Ziveder key',
  reference: 'those for one with a local key, and one more',
  limit: 1,
  unit: 'times',
  async measure(browser, sandbox) {
    const storageState = await makeDevice(browser, { isLocked: false });
    const page = await browser.newPage({ storageState });
    await page.goto(pageUrl('services'));
    const ziveder = await page.evaluate(addZivederWallet);
    const countRequests = async (address: string) => {
      const mark = await sandbox.mark();
      await page.evaluate(sign, address);
      const asked = await sandbox.requestsSince(mark);
      // Other requests don't count: the home screen keeps fetching balances.
      return asked.filter(({ url }) => url.startsWith('/ziveder')).length;
    };
    const measured = await countRequests(ziveder);
    const local = await countRequests(ALICE);
    await page.context().close();
    // If the local key causes no such request, the other may be compared with exactly one.
    return { measured, reference: local + 1 };
  },
};

/** Runs in the page. It signs in as a person does on the sign-in page. */
async function addZivederWallet(): Promise<string> {
  const { walletModule, createMpcWallet, createSignInClient } = globalThis.walletServices;
  // The wallet opens without its PIN, but not at once. The loop looks every 50 ms until it is
  // unlocked.
  while (walletModule.isLocked) await new Promise(resolve => setTimeout(resolve, 50));
  const client = createSignInClient();
  // Asks for the approval directly with an email address, in place of filling in a form.
  const url = client.getUrl('register', ['magic_link']).replace('/authorize', '/approve');
  const answer = await fetch(`${url}&email=ann@example.com`);
  const page = new DOMParser().parseFromString(await answer.text(), 'text/html');
  // The answer is a web page whose `return` link carries the result of the sign-in, which
  // `parseResult` then reads.
  const link = page.getElementById('return')?.getAttribute('href') ?? '';
  const { sub: userId, accessToken, refreshToken, email = '' } = await client.parseResult(link);
  const wallet = createMpcWallet({ userId, accessToken, refreshToken, email });
  const { address } = await wallet.generateKey('right password');
  await walletModule.addWallet(wallet);
  return address;
}

/** Runs in the page. */
async function sign(address: string): Promise<void> {
  const signer = await globalThis.walletServices.signerManager.getSignerForAddress(address);
  // Without this error, a missing signer would look like a signature that needs no requests.
  if (!signer) throw new Error(`There is no signer for ${address}`);
  await signer.signMessage('Hello');
}
