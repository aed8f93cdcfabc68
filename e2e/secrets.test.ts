/*
 * Drives a wallet through its most sensitive steps and then searches what it stored, logged, sent
 * and visited for the secrets used. A recorder is started first, because its listeners catch only
 * what happens after they are attached, and the function it returns gathers everything at the end.
 * A search that finds nothing proves little if the places are empty, so each test first requires
 * the public address in the credentials, the other storage and the traffic. One test covers an
 * imported phrase and keys, the other a wallet created by e-mail, whose tokens may be sent to the
 * service but not in a URL.
 */
import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { createByEmail } from './byEmail.ts';
import { expect, test } from './fixtures.ts';
import { button, choosePin, heading, home, typePin, unlock, viewWallet } from './onScreen.ts';
import { reach } from './reach.ts';
import { pageUrl } from './startWorld.ts';

const PIN = '290417';
const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const FIRST_KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const IMPORTED_KEY = '8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
/**
 * "junk" stands for the whole phrase, since its other word, "test", is too common to search for.
 * The base64 form catches a phrase that is merely encoded. The keys have no 0x, so they match with
 * or without that prefix.
 */
const SECRETS = [PIN, 'junk', btoa(PHRASE), FIRST_KEY, IMPORTED_KEY];

async function importPhrase(wallet: Page) {
  await button(wallet, 'Close').click();
  await button(wallet, 'Add existing wallet').click();
  await wallet.getByRole('button', { name: 'Import wallet' }).click();
  await wallet.getByRole('textbox').fill(PHRASE);
  await button(wallet, 'Continue').click();
  // Exactly two boxes must be checked before "Continue" is clicked.
  await expect(wallet.getByRole('checkbox', { checked: true })).toHaveCount(2);
  await button(wallet, 'Continue').click();
  await choosePin(wallet, PIN);
  await viewWallet(wallet);
}

/**
 * Stops after "Continue", because the outcome depends on the key: one already in the wallet gives
 * a message, a new one leads to "View Wallet".
 */
async function importKey(wallet: Page, key: string) {
  await expect(home(wallet)).toBeVisible();
  await (await reach(wallet, 'navigation')).evaluate(navigation =>
    navigation.navigate('ImportSeed', { isAddMore: true, defaultIndex: 1 }),
  );
  await wallet.getByRole('textbox').fill(key);
  await button(wallet, 'Continue').click();
}

/**
 * Reads what belongs to the current screen and tab. The storage state that the recorder collects
 * doesn't include it, and screen parameters can end up in the history state or the URL.
 */
const readSession = (wallet: Page) =>
  wallet.evaluate(() => [{ ...sessionStorage }, history.state, location.href]);

/** Reveals a key and the phrase. Ends on a screen that got the phrase from the screen before it. */
async function showSecrets(wallet: Page) {
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate((main, address) => main.navigate('PrivateKey', { address }), FIRST);
  await button(wallet, 'Proceed').click();
  await typePin(wallet, PIN);
  await button(wallet, 'Reveal Private Key').click();
  await expect(wallet.getByText(`0x${FIRST_KEY}`)).toBeVisible();
  // Copying is part of the run so that anything it logs or stores is searched too.
  await button(wallet, 'Copy to Clipboard').click();
  await navigation.evaluate(main => main.navigate('ManualBackup', {}));
  await expect(wallet.getByText('junk')).toBeVisible();
  await button(wallet, 'I understand, Continue !').click();
  // The caller reads the session right afterwards, so this screen must already be showing.
  await expect(heading(wallet, 'Confirm Backup')).toBeVisible();
}

/**
 * Records what the wallet's pages log, send and visit. Returns a function that collects this and all that the device
 * stores.
 */
function watch(wallet: Page, sandbox: SandboxClient) {
  const context = wallet.context();
  const logged: string[] = [];
  const sent: (string | null)[] = [];
  const visited: string[] = [];
  context.on('console', message => logged.push(message.text()));
  // A request without a body adds null, hence the type of the list.
  context.on('request', request => sent.push(request.url(), request.postData()));
  wallet.on('framenavigated', frame => visited.push(frame.url()));
  return async (sessions: unknown[] = []) => {
    const { cookies, origins } = await context.storageState({ indexedDB: true });
    const entries = origins.flatMap(({ localStorage }) => localStorage);
    // Drops the local storage, which is already in the entries, and keeps the rest of each origin,
    // including its IndexedDB.
    const databases = origins.map(({ localStorage: _, ...others }) => others);
    // Credentials are kept apart so that the address can be required in them and in the other
    // storage separately. They are searched for secrets as well.
    const isCredential = ({ name }: { name: string }) => name.startsWith('credential:');
    return {
      credentials: entries.filter(isCredential),
      stored: [entries.filter(entry => !isCredential(entry)), databases, cookies],
      sessions: [...sessions, await readSession(wallet)],
      visited,
      logged,
      sent: [sent, await sandbox.requestsSince(0)],
    };
  };
}

type Places = Awaited<ReturnType<ReturnType<typeof watch>>>;

/**
 * Returns pairs of place and secret instead of a boolean, so a failed comparison with an empty
 * list shows what leaked and where. The match is case-sensitive.
 */
const findSecrets = (places: Partial<Places>, secrets: string[]) =>
  Object.entries(places).flatMap(([place, content]) =>
    secrets
      .filter(secret => JSON.stringify(content).includes(secret))
      .map(secret => [place, secret]),
  );

/** Proves that the search can find something: these places must contain the address. */
function expectEverywhere({ credentials, stored, sent }: Places, address: string) {
  for (const place of [credentials, stored, sent]) {
    expect(JSON.stringify(place)).toContain(address);
  }
}

test('phrases, keys and PINs are nowhere in what the wallet stores, logs and sends', async ({
  wallet,
  sandbox,
}) => {
  const collect = watch(wallet, sandbox);
  await importPhrase(wallet);
  // This key belongs to the first address of the phrase, so the wallet must recognise it as a
  // duplicate.
  await importKey(wallet, FIRST_KEY);
  await expect(wallet.getByText('This wallet already existed')).toBeVisible();
  await showSecrets(wallet);
  // Taken before the reload, while the screen that received the phrase is still open. The final
  // collection sees only the last screen.
  const sessions = [await readSession(wallet)];
  await wallet.reload();
  await typePin(wallet, PIN);
  await importKey(wallet, IMPORTED_KEY);
  await button(wallet, 'View Wallet').click();
  await expect(home(wallet)).toBeVisible();

  const places = await collect(sessions);
  expectEverywhere(places, FIRST);
  expect(findSecrets(places, SECRETS)).toEqual([]);
});

test.describe('a wallet by e-mail', () => {
  // The service responds with 404, since a new user has neither a wallet nor a backup.
  test.use({ expectedErrors: [/status of 404 .*\/ziveder\//] });

  test('leaks neither its tokens nor its key share nor its password', async ({
    page: wallet,
    sandbox,
  }) => {
    const collect = watch(wallet, sandbox);
    await wallet.goto(pageUrl('services'));
    await createByEmail(wallet);
    // After the reload, the values read below come from a wallet that was restored from the
    // device, not from the memory of its creation.
    await wallet.reload();
    await unlock(wallet);
    const { address, half, masterPassword, accessToken, refreshToken } = await wallet.evaluate(
      () => {
        const {
          keystore,
          auth,
          masterPassword: password,
        } = globalThis.walletServices.findMpcWallet()?.getState() ?? {};
        return { ...JSON.parse(keystore ?? ''), ...auth, masterPassword: password };
      },
    );

    const places = await collect();
    // The search is case-sensitive, so a checksummed address with capitals has to be lowered
    // first.
    expectEverywhere(places, address.toLowerCase());
    expect(findSecrets(places, [half.replace('0x', ''), masterPassword])).toEqual([]);
    // The service gets its own tokens back, but never in a URL.
    const { sent, ...others } = places;
    const tokens = [accessToken, refreshToken];
    // Everything except the traffic must be free of tokens.
    expect(findSecrets(others, tokens)).toEqual([]);
    const urls = (await sandbox.requestsSince(0)).map(({ url }) => url);
    expect(tokens.filter(token => urls.some(url => url.includes(token)))).toEqual([]);
    // Shows that the tokens read above are really in use; otherwise the two checks before would
    // pass for any string.
    expect(JSON.stringify(sent)).toContain(accessToken);
  });
});
