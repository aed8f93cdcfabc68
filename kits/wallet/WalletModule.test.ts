/*
 * Exercises the wallet module and its PIN handling on a simulated device, from the first unlock to
 * crashes in the middle of a change. The device keeps the stored entries, and each `start` builds
 * a fresh app on them, so a second `start` acts as a restart that knows only what was written.
 * `stopAfter(n)` lets n more writes through and makes later ones fail, which shows how many writes
 * a step needs and what a crash leaves behind. `NodeEncryptor.keyDerivations` is a shared counter,
 * so a test sets it to zero right before the step it measures.
 */
import { bytesToHex } from '@noble/hashes/utils.js';
import { AlreadyExistsError, InvalidSecretError, LockedError, WrongPinError } from './errors';
import { toKeyPair } from './keys/privateKey';
import { createDevice, quickCrypto } from './testing/createDevice';
import { NodeEncryptor } from './testing/NodeEncryptor';
import { WalletType } from './WalletType';
import type { BaseWallet } from './wallets/BaseWallet';
import { SeedWallet } from './wallets/SeedWallet';

const PIN = '123456';
const PHRASE = 'test test test test test test test test test test test junk';
/**
 * Accounts 0 and 1 of `PHRASE`, with their keys. The tests rely on these pairs belonging together,
 * so a different phrase needs new values for all four.
 */
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const FIRST_KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const SECOND = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const SECOND_KEY = '0x59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d';
const OTHER_KEY = '8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const WATCHED = '0x90F79bf6EB2c4f870365E785982E1f101E93b906';

/**
 * The first unlock on an empty device finds no entry, so it creates the master secret and makes
 * `PIN` the valid PIN.
 */
async function unlockedDevice() {
  const device = createDevice();
  const app = device.start();
  await app.wallets.unlock(PIN);
  return { device, ...app };
}

const addressesOf = async (wallet: BaseWallet) =>
  (await wallet.getAccounts()).map(({ address }) => address);

test('wallets of every kind survive a restart and open with the PIN alone', async () => {
  const { device, wallets } = await unlockedDevice();
  // The same phrase with an upper-case word, line breaks and outer spaces. `getSeed` must later
  // return the normalized form.
  const seed = await wallets.addSeedWallet(`  TEST ${PHRASE.slice(5).replace(/ /g, '\n ')} `);
  await seed.createNewAccount();
  await wallets.addPrivateKeyWallet(OTHER_KEY);
  await wallets.addAddressWallet(WATCHED);

  const restarted = device.start().wallets;
  expect(restarted.isLocked).toBe(true);
  NodeEncryptor.keyDerivations = 0;
  await restarted.unlock(PIN);
  // Two derivations for three stored wallets: only opening the master secret costs any. The vault
  // then decrypts each wallet with that secret as the key, without a derivation.
  expect(NodeEncryptor.keyDerivations).toBe(2);

  expect(restarted.getWallets().map(wallet => wallet.getState().type)).toEqual([
    WalletType.SEED_PHRASE,
    WalletType.PRIVATE_KEY,
    WalletType.ADDRESS,
  ]);
  expect(restarted.getWalletById(`${FIRST}-seed_phrase`)).toBeInstanceOf(SeedWallet);
  await expect(restarted.getWallets()[0]?.getSeed()).resolves.toBe(PHRASE);
  await expect(restarted.getAccountByAddress(SECOND)).resolves.toMatchObject({
    hdPath: "m/44'/60'/0'/0/1",
    privateKey: SECOND_KEY,
  });
  // The watch-only wallet was loaded, but it has no private key, and an account without one isn't
  // returned.
  await expect(restarted.getAccountByAddress(WATCHED.toLowerCase())).resolves.toBeUndefined();

  restarted.lock();
  expect(restarted.getWallets()).toEqual([]);
  // The phrase is still stored, but locking emptied the list that the duplicate check reads. The
  // call therefore gets as far as `#refuseTwin`, which reports the lock.
  await expect(restarted.addSeedWallet(PHRASE)).rejects.toThrow(LockedError);
});

test('the stored entries hold no phrase and no key in the clear', async () => {
  const { device, passwords, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  await wallets.addPrivateKeyWallet(OTHER_KEY);
  // The entries are maps, which `JSON.stringify` would turn into `{}`. Without the spread into
  // pairs, the check below would pass whatever was stored.
  const stored = JSON.stringify(Object.values(device.entries).map(entry => [...entry]));
  for (const secret of [PIN, 'junk', OTHER_KEY]) expect(stored).not.toContain(secret);
  // Each device has its own master secret.
  const other = await unlockedDevice();
  expect(await other.passwords.getPassword(PIN)).not.toBe(await passwords.getPassword(PIN));
});

test('every wrong PIN fails with the same error and changes nothing', async () => {
  const { device, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  const before = JSON.stringify([...device.entries.passwords]);

  const restarted = device.start().wallets;
  // An empty or undefined PIN is refused in `#withPin` before any derivation, yet gives the same
  // error as a wrong one. `catch` turns each rejection into a value, so an unlock that succeeded
  // would yield `undefined` and fail the comparison.
  const failures = await Promise.all(
    ['123457', '', '000000', undefined as unknown as string].map(pin =>
      restarted.unlock(pin).catch(error => error),
    ),
  );
  for (const failure of failures) expect(failure).toEqual(new WrongPinError());
  expect(restarted.isLocked).toBe(true);
  await expect(restarted.isValidPasscode('123457')).resolves.toBe(false);
  // One of 256 wrong PINs decrypts to garbage without an error.
  jest.spyOn(NodeEncryptor.prototype, 'decrypt').mockResolvedValueOnce('garbage');
  // `garbage` isn't 64 hexadecimal digits, so `#open` refuses it although the decryption
  // succeeded. The mock is on the prototype because `PasswordModule` decrypts with a clone, not
  // with the encryptor it was given.
  await expect(restarted.isValidPasscode('123457')).resolves.toBe(false);
  expect(JSON.stringify([...device.entries.passwords])).toBe(before);
});

test('a new PIN opens the stored wallets, and unlocked wallets stay usable', async () => {
  const { device, passwords, wallets } = await unlockedDevice();
  const seed = await wallets.addSeedWallet(PHRASE);
  // Saves the same secret under the same PIN, but marked as generated. The renewal below must
  // reset that mark.
  await passwords.protectPassword(await passwords.getPassword(PIN), PIN, true);
  await expect(passwords.isPinRandom()).resolves.toBe(true);
  await wallets.renewPasscode('654321');
  await expect(passwords.isPinRandom()).resolves.toBe(false);
  // The open vault holds the master secret, which a new PIN doesn't change. Only the envelope
  // around it is replaced.
  await expect(seed.getSeed()).resolves.toBe(PHRASE);
  const restarted = device.start().wallets;
  await expect(restarted.unlock(PIN)).rejects.toThrow(WrongPinError);
  await restarted.unlock('654321');
  await expect(restarted.getWallets()[0]?.getSeed()).resolves.toBe(PHRASE);
});

test('after overlapping PIN changes the last PIN opens the wallets', async () => {
  const { device, passwords, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  // Both calls wait in the module's queue, so `222222` is written last. Without the queue, the
  // slower derivation would decide which PIN wins.
  await Promise.all(['111111', '222222'].map(pin => wallets.renewPasscode(pin)));
  await expect(device.start().wallets.isValidPasscode('222222')).resolves.toBe(true);

  // The renewal must finish before the deletion starts. A late write would bring the PIN entry
  // back after `clear`.
  await Promise.all([wallets.renewPasscode(PIN), wallets.clear()]);
  await expect(passwords.isPinRandom()).resolves.toBeUndefined();
});

test('an entry with fewer PBKDF2 rounds is renewed at the next unlock', async () => {
  const { device, passwords, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  const secret = await passwords.getPassword(PIN);
  // Builds an entry by hand, the way `#save` does, but with 1000 rounds. It also lacks `isDrawn`,
  // which `toStoredSecret` then reads as `false`.
  const key = await quickCrypto.pbkdf2(PIN, 'salt', 1000, 32, 'sha512');
  const envelope = await new NodeEncryptor({ password: bytesToHex(key) }).encrypt(secret);
  const former = JSON.stringify({ rounds: 1000, salt: 'salt', envelope });
  device.entries.passwords.set('masterSecret', former);
  const readEntry = () => JSON.parse(device.entries.passwords.get('masterSecret') ?? '');

  // No write succeeds now, so the renewal fails. The unlock must still work, because the old entry
  // stays valid.
  device.stopAfter(0);
  await device.start().wallets.unlock(PIN);
  expect(readEntry()).toEqual(JSON.parse(former));
  device.stopAfter(Number.POSITIVE_INFINITY);
  // Writes work again, but a wrong PIN must not trigger the renewal: `#open` saves only after the
  // decrypted secret has passed the format check.
  await expect(device.start().wallets.unlock('123457')).rejects.toThrow(WrongPinError);
  expect(readEntry()).toEqual(JSON.parse(former));

  await device.start().wallets.unlock(PIN);
  // 1000 is below 210,000, so the entry was saved again with a fresh salt: 16 random bytes give 32
  // hexadecimal digits.
  expect(readEntry()).toMatchObject({ rounds: 210_000, salt: expect.stringMatching(/^\w{32}$/) });
  const renewed = device.start().wallets;
  await expect(renewed.unlock('123457')).rejects.toThrow(WrongPinError);
  await renewed.unlock(PIN);
  await expect(renewed.getWallets()[0]?.getSeed()).resolves.toBe(PHRASE);
});

// `unlock` notes the number of locks, here 0, as soon as it is called. `lock` raises it to 1
// before the queued task ends, so the task rejects instead of installing its open vault.
test('a lock during an unlock keeps the wallets locked', async () => {
  const { device } = await unlockedDevice();
  const { wallets } = device.start();
  const unlocking = wallets.unlock(PIN);
  wallets.lock();
  await expect(unlocking).rejects.toThrow(LockedError);
  expect(wallets.isLocked).toBe(true);
});

// Each row gives the method, its input and the expected code. A twin in a wallet of the same type
// gives `ACCOUNT_EXISTED`, one in a wallet of another type `ACCOUNT_EXISTED_IN_OTHER_WALLET`. A
// repeated phrase is recognized earlier, by its wallet id.
test.each([
  ['a phrase that was already added', 'addSeedWallet', PHRASE, 'SEED_EXISTED'],
  [
    'a key that belongs to an added phrase',
    'addPrivateKeyWallet',
    SECOND_KEY,
    'ACCOUNT_EXISTED_IN_OTHER_WALLET',
  ],
  ['a key that was already added', 'addPrivateKeyWallet', `0x${OTHER_KEY}`, 'ACCOUNT_EXISTED'],
  ['an address that is already watched', 'addAddressWallet', WATCHED, 'ACCOUNT_EXISTED'],
  [
    'watching an address of an added phrase',
    'addAddressWallet',
    FIRST,
    'ACCOUNT_EXISTED_IN_OTHER_WALLET',
  ],
] as const)('rejects %s', async (_what, add, secret, code) => {
  const { wallets } = await unlockedDevice();
  // The second account is needed for the row with `SECOND_KEY`: a phrase is added with only its
  // first account by default.
  await (await wallets.addSeedWallet(PHRASE)).createNewAccount();
  await wallets.addPrivateKeyWallet(OTHER_KEY);
  await wallets.addAddressWallet(WATCHED);
  const refusal = await wallets[add](secret).catch((error: unknown) => error);
  expect(refusal).toBeInstanceOf(AlreadyExistsError);
  expect(refusal).toMatchObject({ code });
});

// Each input breaks one rule. Twelve times `test` uses only known words but fails the checksum,
// and `f7` for `F7` changes only the case, which carries an address's checksum.
test.each([
  ['a phrase with a wrong checksum', 'addSeedWallet', PHRASE.replace('junk', 'test')],
  ['a phrase with an unknown word', 'addSeedWallet', PHRASE.replace('junk', 'jnuk')],
  ['a key above the order of the curve', 'addPrivateKeyWallet', 'f'.repeat(64)],
  ['a key of zeros', 'addPrivateKeyWallet', '0'.repeat(64)],
  ['a key that is too short', 'addPrivateKeyWallet', OTHER_KEY.slice(1)],
  ['an address with a wrong checksum', 'addAddressWallet', WATCHED.replace('F7', 'f7')],
] as const)('rejects %s without quoting it', async (_what, add, secret) => {
  const { wallets } = await unlockedDevice();
  const refusal = await wallets[add](secret).catch((error: Error) => error);
  expect(refusal).toBeInstanceOf(InvalidSecretError);
  // Looks for the first ten characters, so that an error quoting only the start of the secret
  // fails, too.
  expect(String(refusal)).not.toContain(secret.slice(0, 10));
  expect(wallets.getWallets()).toEqual([]);
});

test('a phrase is added with the chosen accounts in one write, with one seed derivation', async () => {
  const { device, wallets } = await unlockedDevice();
  // The address belongs to index 1, not 2. A choice whose address doesn't match the derived one
  // must be refused before anything is stored.
  const stranger = [{ index: 2, address: SECOND }];
  await expect(wallets.addSeedWallet(PHRASE, stranger)).rejects.toThrow(InvalidSecretError);
  NodeEncryptor.keyDerivations = 0;
  device.stopAfter(1);
  const seed = await wallets.addSeedWallet(PHRASE, [{ index: 1, address: SECOND }]);
  // Indexes 0 and 1 are derived in one call. Index 0 is needed even if it isn't chosen, because
  // its address forms the wallet id.
  expect(NodeEncryptor.keyDerivations).toBe(1);
  expect(seed.getState().walletId).toBe(`${FIRST}-seed_phrase`);
  await expect(addressesOf(seed)).resolves.toEqual([SECOND]);
  await expect(wallets.getAccountByAddress(SECOND)).resolves.toMatchObject({
    privateKey: SECOND_KEY,
  });
});

test('a phrase can be added with other accounts if its first account was imported as a key', async () => {
  const { wallets } = await unlockedDevice();
  await wallets.addPrivateKeyWallet(FIRST_KEY);
  await expect(wallets.addSeedWallet(PHRASE)).rejects.toThrow(AlreadyExistsError);
  // The accounts are now only index 1, so the twin check for the first account is skipped. The
  // default choice above includes index 0 and is refused.
  const seed = await wallets.addSeedWallet(PHRASE, [{ index: 1, address: SECOND }]);
  await expect(addressesOf(seed)).resolves.toEqual([SECOND]);
});

test('a watched address can be added again with its phrase or key', async () => {
  const { wallets } = await unlockedDevice();
  for (const address of [FIRST, SECOND]) await wallets.addAddressWallet(address);
  await wallets.addSeedWallet(PHRASE);
  await wallets.addPrivateKeyWallet(SECOND_KEY);
  // The watch-only wallet comes first in the list but has no key, so the search goes on to the
  // wallet that can sign.
  await expect(wallets.getAccountByAddress(FIRST)).resolves.toHaveProperty('privateKey');
  await expect(wallets.getAccountByAddress(SECOND)).resolves.toMatchObject({
    privateKey: SECOND_KEY,
  });
});

test('removing the last account removes its wallet', async () => {
  const { device, wallets } = await unlockedDevice();
  await wallets.addPrivateKeyWallet(SECOND_KEY);
  await wallets.addPrivateKeyWallet(OTHER_KEY);
  const { address } = await toKeyPair(OTHER_KEY);
  // Both keys share one wallet. This call removes just an account, while the next one finds a
  // single account left and removes the wallet with its entry.
  await wallets.removeAccountOrWallet(WalletType.PRIVATE_KEY, address);
  await expect(wallets.getAccounts()).resolves.toMatchObject([{ address: SECOND }]);
  expect((await wallets.getAccountByAddress(SECOND))?.privateKey).toBe(SECOND_KEY);
  await wallets.removeAccountOrWallet(WalletType.PRIVATE_KEY, SECOND);
  expect(wallets.getWallets()).toEqual([]);
  expect(device.entries.wallets.size).toBe(0);
});

test('a crash before any write leaves every stored wallet readable', async () => {
  let writes = 0;
  // Repeats the same steps with 0, 1, 2 and more writes allowed, until they all succeed. Each pass
  // starts with a new device.
  for (let isWhole = false; !isWhole; writes += 1) {
    const device = createDevice();
    const { wallets } = device.start();
    device.stopAfter(writes);
    isWhole = await (async () => {
      await wallets.unlock(PIN);
      const seed = await wallets.addSeedWallet(PHRASE);
      await Promise.all([seed.createNewAccount(), seed.createNewAccount()]);
      await wallets.addPrivateKeyWallet(OTHER_KEY);
      await wallets.renewPasscode('654321');
      await wallets.removeAccountOrWallet(WalletType.SEED_PHRASE, SECOND);
      return true;
    })().catch(() => false);
    device.stopAfter(Number.POSITIVE_INFINITY);

    const restarted = device.start().wallets;
    // The PIN change is the sixth write. After fewer writes the old PIN is still valid, except
    // after none: then no PIN exists, and the first call sets the new one.
    await restarted.unlock('654321').catch(() => restarted.unlock(PIN));
    for (const { address } of await restarted.getAccounts()) {
      const account = await restarted.getAccountByAddress(address);
      // Derives the address again from the decrypted key, which proves that the key is readable
      // and belongs to this account.
      await expect(toKeyPair(account?.privateKey ?? '')).resolves.toMatchObject({ address });
    }
    // The phrase is stored by the second write and the private key by the fifth: no wallet after 0
    // or 1 writes, one after 2 to 4, then two. The last step removes only one of the phrase's
    // three accounts.
    expect(restarted.getWallets()).toHaveLength([0, 0, 1, 1, 1][writes] ?? 2);
  }
  // The steps take seven writes: the PIN, the phrase, two accounts, the key, the new PIN and the
  // removal. The loop adds one more after the pass that succeeds.
  expect(writes).toBe(8);
});

test('unlocking creates no new master secret while wallets are stored', async () => {
  const { device, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  // Only the PIN entry is lost. To `findPassword` this looks like a new device, so the stored
  // wallets are the only sign that a new secret would do harm.
  device.entries.passwords.clear();
  await expect(device.start().wallets.unlock(PIN)).rejects.toThrow('secret of the stored wallets');
  expect(device.entries.passwords.size).toBe(0);
});

test("clearing removes the wallets from memory even if the PIN can't be deleted", async () => {
  const { device, wallets } = await unlockedDevice();
  const seed = await wallets.addSeedWallet(PHRASE);
  // The one write deletes the wallets, and deleting the PIN then fails. The lock lies between the
  // two steps.
  device.stopAfter(1);
  await expect(wallets.clear()).rejects.toThrow('The device stopped');
  // Writes work again, so the `LockedError` below comes from the closed vault and not from the
  // stopped device.
  device.stopAfter(Number.POSITIVE_INFINITY);
  expect(wallets.getWallets()).toEqual([]);
  await expect(seed.createNewAccount()).rejects.toThrow(LockedError);
  expect(device.entries.wallets.size).toBe(0);
});

test('a stored wallet of an unknown type keeps the module locked', async () => {
  const { device, wallets } = await unlockedDevice();
  await wallets.addSeedWallet(PHRASE);
  device.entries.wallets.set('ledger', JSON.stringify({ walletId: 'ledger', type: 'ledger' }));
  const restarted = device.start().wallets;
  // All wallets are loaded before the new vault is installed. One that fails therefore keeps the
  // readable phrase wallet closed, too.
  await expect(restarted.unlock(PIN)).rejects.toThrow('Unsupported wallet ledger');
  expect(restarted.isLocked).toBe(true);
});

test("a wallet object from before a lock can't overwrite later changes", async () => {
  const { device, wallets } = await unlockedDevice();
  const former = await wallets.addPrivateKeyWallet(OTHER_KEY);
  const accounts = await former.getAccounts();
  wallets.lock();
  await wallets.unlock(PIN);
  await wallets.addPrivateKeyWallet(SECOND_KEY);
  // Imported keys share one entry, so writing the former list would drop `SECOND_KEY`. The object
  // stays locked because the second unlock created a new vault.
  await expect(former.updateState({ accounts }, { persist: true })).rejects.toThrow(LockedError);

  const restarted = device.start().wallets;
  await restarted.unlock(PIN);
  await expect(restarted.getAccountByAddress(SECOND)).resolves.toBeDefined();
});

test("a pending change doesn't bring a removed wallet back", async () => {
  const { device, wallets } = await unlockedDevice();
  const seed = await wallets.addSeedWallet(PHRASE);
  const changes = [seed.createNewAccount(), wallets.removeWallet(seed), seed.createNewAccount()];
  // Some of the overlapping changes may reject, depending on their order. What counts is that no
  // entry is left once all have settled.
  await Promise.allSettled(changes);
  expect(device.entries.wallets.size).toBe(0);
  // The removed object keeps its accounts in memory, although nothing is stored any more.
  await expect(addressesOf(seed)).resolves.toContain(FIRST);
});
