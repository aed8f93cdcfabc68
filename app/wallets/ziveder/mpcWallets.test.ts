/** @jest-environment node */
import { getProvider } from 'app/chains/providers/getProvider';
import { ACCOUNT_SERVICE_URL, MPC_API_URL } from 'app/core/config/buildConfig';
import { cipher } from 'app/platform/cipher';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { toSentActivity } from 'app/transactions/activity/toSentActivity';
import { broadcast } from 'app/transactions/sending/broadcast';
import { keepSigned, PAYMENT_WAITS_MS } from 'app/transactions/sending/outbox';
import { recordActivity } from 'app/transactions/sending/sentFromHere';
import { keccak256, Transaction, verifyMessage, verifyTypedData, Wallet } from 'ethers';
import { AlreadyExistsError, LockedError } from 'kits/wallet';
import {
  buildAccessToken,
  type MpcError,
  type SignInClient,
  WrongPasswordError,
} from 'kits/ziveder';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { walletStore } from '../secrets/BaseKeychainStore';
import { signerManager } from '../signerManager';
import { walletModule } from '../walletModule';
import { mpcSdk } from './mpcSdk';
import { createMpcWallet, findMpcWallet } from './mpcWallets';
import { createSignInClient } from './signInClient';
import { forgetOldSignIn, type SignInPurpose } from './startedSignIn';
import { fillInSignIn } from './testing/fillInSignIn';

const EMAIL = 'ann@example.com';
const PIN = '123456';
/**
 * The "ä" has a purpose: one test types this password in its decomposed form, which is a different
 * string only because of that letter.
 */
const PASSWORD = 'right pässword';

const sandbox = provideSandbox();

beforeAll(openTestStore);
beforeEach(async () => {
  await walletModule.clear();
  await walletModule.unlock(PIN);
});

const fillIn = (client: SignInClient) => fillInSignIn(client, EMAIL);

/** Signs in as on a new device. The wallet has no key yet. */
async function signIn() {
  const client = createSignInClient();
  const record = await client.parseResult(await fillIn(client));
  const { sub: userId, accessToken, refreshToken, email = '' } = record;
  return { record, wallet: createMpcWallet({ userId, accessToken, refreshToken, email }) };
}

/** The wallet of this device, stored and backed up. */
async function createWallet() {
  const { wallet } = await signIn();
  // The key comes first, because a wallet is to be added only once it has one. `restoreWallet`
  // depends on the last step: it reads the backup that is stored there.
  const { address } = await wallet.generateKey(PASSWORD);
  await walletModule.addWallet(wallet);
  await wallet.backupShareToServerWithRetry(3);
  return { wallet, address };
}

/** The same wallet on another device. */
async function restoreWallet(password: string) {
  const { wallet } = await signIn();
  const token = buildAccessToken(wallet.getState().auth.accessToken);
  // The service yields only the enciphered share, and `decryptData` needs the password and the
  // token to open it. The restored wallet isn't added to `walletModule`, so `findMpcWallet` and
  // `readState` go on returning this device's wallet.
  const backup = await mpcSdk.getBackup(30, undefined, token);
  await wallet.createFromShare(await mpcSdk.decryptData(backup ?? '', password, token), password);
  return wallet;
}

/**
 * ethers returns addresses with mixed-case checksums, while the wallets hold theirs in lower case.
 */
const addressOf = async (key: Promise<string>) => new Wallet(await key).address.toLowerCase();

/** All secrets of the account. */
const secretsOf = ({ auth, masterPassword, keystore }: ReturnType<typeof readState>) => [
  auth.accessToken,
  auth.refreshToken,
  masterPassword,
  JSON.parse(keystore).half,
];
/**
 * Looks the wallet up on each call instead of keeping it, since a lock empties the object and it
 * has to be found anew after the unlock.
 */
const readState = () => {
  const wallet = findMpcWallet();
  if (!wallet) throw new Error('There is no Ziveder wallet');
  return wallet.getState();
};

test('a sign-in accepts only its own return link, once, and each refresh token works once', async () => {
  const client = createSignInClient();
  // The foreign sign-in has to start first. A later start displaces an earlier one, as `former`
  // shows in the test of started sign-ins, so in reverse order `own` would be refused as well.
  const foreign = await fillIn(createSignInClient());
  const own = await fillIn(client);
  await expect(client.parseResult(foreign)).rejects.toThrow('no sign-in that was started here');
  const { refreshToken } = await client.parseResult(own);
  await expect(client.parseResult(own)).rejects.toThrow('no sign-in that was started here');

  await expect(client.refreshToken(refreshToken)).resolves.toHaveProperty('accessToken');
  await expect(client.refreshToken(refreshToken)).rejects.toBe('EXPIRED_TOKEN');
});

test.each([
  ['works', 'fails at once', { drop: 'request' }, 0],
  ['fails', 'fails after more than 5 seconds', { drop: 'request' }, 5001],
  ['fails', 'gets an error response', { status: 500 }, 0],
] as const)(
  'a sign-in %s if the first request with its code %s',
  async (result, _how, fault, durationMs) => {
    const client = createSignInClient();
    const link = await fillIn(client);
    // The fault hits one request only. A sign-in that works in spite of it must have sent the
    // request again.
    await sandbox.addFault('/manager/wallet-manager', { ...fault, times: 1 });
    let now = Date.now();
    // Every reading of the clock moves it on by `durationMs`. With 5001, two readings lie more
    // than 5 seconds apart without any real wait; with 0 the clock stands still.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => (now += durationMs));
    const signingIn = client.parseResult(link).then(
      () => 'works',
      () => 'fails',
    );
    await expect(signingIn).resolves.toBe(result);
    clock.mockRestore();
  },
);

test('a started sign-in can be completed once, for its own purpose, within a quarter of an hour, even after a restart', async () => {
  const start = () => fillIn(createSignInClient('wallet'));
  // `start` and `isKnown` build a new client each time, so what is known about a started sign-in
  // has to come from outside the client object, as after a restart.
  const isKnown = (link: string, purpose: SignInPurpose = 'wallet') =>
    createSignInClient(purpose).isOwnLink(link);
  // The awaits in the array run in turn, so `link` is the later start and replaces `former`.
  const [former, link] = [await start(), await start()];
  expect(await isKnown(former)).toBe(false);
  expect(await isKnown(link, 'renewal')).toBe(false);
  await expect(createSignInClient('wallet').parseResult(link)).resolves.toHaveProperty('sub');
  expect(await isKnown(link)).toBe(false);

  const late = await start();
  // Sixteen minutes is one past the limit. The spy is already in place when the inner `Date.now()`
  // runs, but it still calls the real clock, so the sum starts from the true time.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 16 * 60_000);
  await forgetOldSignIn();
  // The check below runs at the real time, when the sign-in is only moments old. If it is unknown
  // even then, `forgetOldSignIn` has removed it, and its age alone isn't the reason.
  clock.mockRestore();
  expect(await isKnown(late)).toBe(false);
});

test('a wallet survives a restart, and signs like any other with one more request', async () => {
  const { address } = await createWallet();
  const state = readState();
  const stored = (await walletStore.getValues()).join();
  for (const secret of secretsOf(state)) expect(stored).not.toContain(secret);
  walletModule.lock();
  expect(findMpcWallet()).toBeUndefined();
  await walletModule.unlock(PIN);
  expect(readState()).toEqual(state);

  const provider = getProvider({ chainId: 2020 });
  const signer = (await signerManager.getSignerForAddress(address))?.connect(provider);
  if (!signer) throw new Error('There is no signer');
  // The mark is set after the signer is connected, so the count covers the signature alone. The
  // one request is for the service's key share, which `MpcSigner` needs anew for each signature.
  const mark = await sandbox.mark();
  const message = await signer.signMessage('Hello');
  expect(verifyMessage('Hello', message).toLowerCase()).toBe(address);
  expect(await sandbox.requestsSince(mark)).toHaveLength(1);

  const types = { Mail: [{ name: 'text', type: 'string' }] };
  const mail = { domain: { name: 'Mail' }, types, primaryType: 'Mail', message: { text: 'Hi' } };
  const signed = await signer.signTypedDataV4(mail);
  expect(verifyTypedData(mail.domain, types, mail.message, signed).toLowerCase()).toBe(address);

  const request = { to: address, chainId: 2020, nonce: 0, gasLimit: 21_000 };
  for (const fees of [
    { type: 0, gasPrice: 1 },
    { type: 1, gasPrice: 1 },
    { type: 2, maxFeePerGas: 1 },
  ]) {
    const transaction = Transaction.from(await signer.signTransaction({ ...request, ...fees }));
    expect(transaction.from?.toLowerCase()).toBe(address);
  }
});

// `MpcSigner.findBroadcastProvider` makes the choice. These transactions have no `maxFeePerGas`,
// so `gasPrice` decides: 0 on chain 2020 leads to the free-gas endpoint, 1 leads to the node.
// Chain 1 has no such endpoint, so even 0 goes to its node.
test.each([
  ["a transaction with a fee to the chain's node", 2020, 1, '/chains/2020/rpc'],
  ['a free transaction to the free-gas endpoint', 2020, 0, '/chains/2020/free-gas-rpc'],
  [
    "a free transaction to the chain's node if there is no free-gas endpoint",
    1,
    0,
    '/chains/1/rpc',
  ],
])('each attempt sends %s', async (_where, chainId, gasPrice, path) => {
  const { address } = await createWallet();
  const signer = await signerManager.getSignerForAddress(address);
  const sender = signer?.connect(getProvider({ chainId }));
  const request = { to: address, chainId, nonce: 0, gasLimit: 21_000, gasPrice };
  const signed = (await sender?.signTransaction(request)) ?? '';
  const mark = await sandbox.mark();
  const payment = { chainId, from: address, to: address, nonce: 0, hash: keccak256(signed) };
  const sent = toSentActivity(payment);
  recordActivity(sent);
  await keepSigned(sent, { signed, confirmedAt: Date.now(), waitsMs: PAYMENT_WAITS_MS });
  const provider = await getProvider({ chainId }).load();
  // Once this error has passed, the node refuses the transaction, because the account has no coins.
  const broken = { json: { error: { code: -32000, message: 'internal error' } }, times: 1 };
  // The prefix fits the node's path and the free-gas path, so the first attempt fails in each row,
  // whichever endpoint it uses.
  await sandbox.addFault('/chains/', { rpcMethod: 'eth_sendRawTransaction', ...broken });
  await expect(broadcast(sent, provider, () => true)).rejects.toThrow();
  const sends = (await sandbox.requestsSince(mark)).filter(({ body }) => body.includes(signed));
  // One path in the set means that the retry went where the first attempt went. The second check
  // proves that there was a retry at all.
  expect(new Set(sends.map(({ url }) => url))).toEqual(new Set([path]));
  expect(sends.length).toBeGreaterThan(1);
});

test('the recovery password restores the wallet on another device, and changing it shuts that device out', async () => {
  const pbkdf2 = jest.spyOn(cipher, 'pbkdf2');
  const { wallet: first, address } = await createWallet();
  // Existing backups open only with these numbers.
  expect(pbkdf2).toHaveBeenCalledWith(PASSWORD, expect.any(String), 210_000, 32);
  await expect(restoreWallet('wrong password')).rejects.toThrow(WrongPasswordError);
  // The other device's keyboard encodes "ä" as two characters.
  const second = await restoreWallet(PASSWORD.normalize('NFD'));
  await expect(addressOf(second.joinKey())).resolves.toBe(address);
  await expect(walletModule.addWallet(second)).rejects.toThrow(AlreadyExistsError);
  await expect(first.changePassword('wrong password', 'new')).rejects.toThrow(WrongPasswordError);

  await first.changePassword(PASSWORD, 'new password');
  expect(readState().masterPassword).toBe('new password');
  await expect(first.getShareFromServer(true)).resolves.toBe(readState().keystore);
  const heard: (MpcError | undefined)[] = [];
  const listen = (_event: string, error?: MpcError) => void heard.push(error);
  // Listening spans this one call, so `heard` must hold exactly its error: the service refuses the
  // second device's share, which the password change has replaced.
  mpcSdk.addEventListener(listen);
  await expect(second.joinKey()).rejects.toThrow('409');
  mpcSdk.removeEventListener(listen);
  expect(heard).toMatchObject([{ errorMessage: '{"code":5}' }]);
  await expect(second.getShareFromServer(true)).rejects.toThrow('"code":-1');
  await expect(addressOf((await restoreWallet('new password')).joinKey())).resolves.toBe(address);

  walletModule.lock();
  // This unlock shows that the new password was stored, and not just set in the object that the
  // lock has emptied.
  await walletModule.unlock(PIN);
  expect(readState().masterPassword).toBe('new password');
});

test.each([['/ziveder/v1/keys'], ['/ziveder/v1/backup']])(
  'if the response of %s is lost while the password changes, the wallet and the old password still work',
  async path => {
    const { wallet, address } = await createWallet();
    // `exact` keeps the fault off longer paths that begin the same way, such as that of a key's
    // half. With only the answer dropped, the service may have carried out the request while the
    // device can't tell, so both sides must still fit together.
    await sandbox.addFault(path, { exact: true, drop: 'answer', times: 1 });
    await expect(wallet.changePassword(PASSWORD, 'new password')).rejects.toThrow();
    await expect(addressOf(wallet.joinKey())).resolves.toBe(address);
    await expect(wallet.getShareFromServer(true)).resolves.toBe(readState().keystore);
    await expect(addressOf((await restoreWallet(PASSWORD)).joinKey())).resolves.toBe(address);
    await wallet.changePassword(PASSWORD, 'new password');
    await expect(addressOf((await restoreWallet('new password')).joinKey())).resolves.toBe(address);
  },
);

test('a failed backup says so, and three tries outlast two failures', async () => {
  const { wallet } = await signIn();
  await wallet.generateKey(PASSWORD);
  await expect(wallet.getShareFromServer(true)).resolves.toBeUndefined();
  // `backupShareToServer` uses up the first of the three faults and the retrying call the other
  // two, so that its third and last try succeeds.
  await sandbox.addFault('/ziveder/v1/backup', { status: 500, times: 3 });
  await expect(wallet.backupShareToServer()).rejects.toMatchObject({ code: 'BACKUP_FAILED' });
  await wallet.backupShareToServerWithRetry(3);
  await wallet.syncUserInfo();
});

test('of two wallets made at once the one backed up first belongs to the account', async () => {
  const [slow, quick] = [(await signIn()).wallet, (await signIn()).wallet];
  await slow.generateKey(PASSWORD);
  const { address } = await quick.generateKey(PASSWORD);
  // Both backups go through without an error. The slower wallet learns only from `syncUserInfo`
  // that the account belongs to the other one.
  for (const wallet of [quick, slow]) await wallet.backupShareToServer();
  await quick.syncUserInfo();
  await expect(slow.syncUserInfo()).rejects.toThrow('another wallet');
  const restored = await restoreWallet(PASSWORD);
  expect(restored.getState().accounts).toMatchObject([{ address }]);
  // Not even the share that the account accepts can be put into the slower wallet, since it
  // belongs to a different key.
  const { keystore } = restored.getState();
  await expect(slow.updateState({ keystore })).rejects.toThrow('another wallet');
});

test('after ten wrong passwords nobody can try more, while the owner still signs and sets a new one', async () => {
  const { wallet, address } = await createWallet();
  const backup = (await wallet.getShareFromServer()) ?? '';
  const token = buildAccessToken(readState().auth.accessToken);
  const attempt = (password: string) => mpcSdk.decryptData(backup, password, token);
  for (let time = 0; time < 10; time++) {
    await expect(attempt(`guess ${time}`)).rejects.toThrow(WrongPasswordError);
  }
  // The right password fails too, so the refusal comes from the count and not from the password.
  // `joinKey` takes no password, so signing goes on.
  await expect(attempt(PASSWORD)).rejects.toMatchObject({ status: 429 });
  await wallet.changePassword(PASSWORD, 'new password');
  await expect(addressOf(wallet.joinKey())).resolves.toBe(address);
});

test('an expired sign-in creates no key, and a renewed one does', async () => {
  // Tokens now end the moment they are issued. The lifetime is raised again before the refresh, or
  // the new tokens would be just as short-lived.
  await sandbox.changeSettings({ signInLifetimeS: 0 });
  const { record, wallet } = await signIn();
  await expect(wallet.generateKey(PASSWORD)).rejects.toMatchObject({ status: 401 });
  await sandbox.changeSettings({ signInLifetimeS: 60 });
  const tokens = await createSignInClient().refreshToken(record.refreshToken);
  await wallet.updateState({ auth: { ...wallet.getState().auth, ...tokens } });
  await expect(wallet.generateKey(PASSWORD)).resolves.toHaveProperty('type', 'mpc');
});

test('a stolen sign-in alone can neither read a key share nor change the backup', async () => {
  await createWallet();
  const { auth, keystore } = readState();
  // The requests name the account's real share and carry its valid token. What they lack is a
  // signature and a proof made with the right key.
  const { id: shareId } = JSON.parse(keystore);
  const half = '0'.repeat(64);
  const signature = Wallet.createRandom().signMessageSync('');
  const ask = async (method: string, path: string, body: object) => {
    const headers = { authorization: buildAccessToken(auth.accessToken) };
    const init = { method, headers, body: JSON.stringify({ shareId, signature, ...body }) };
    return (await fetch(`${MPC_API_URL}/v1${path}`, init)).status;
  };
  const proof = { proof: half, purpose: 'sign' };
  await expect(ask('POST', `/keys/${shareId}/half`, proof)).resolves.toBe(403);
  await expect(ask('PUT', '/backup', { sealed: half })).resolves.toBe(403);
  // With the same signature, a malformed body gets 400 instead of 403, so the form is checked
  // before the signature.
  await expect(ask('PUT', '/backup', { sealed: 'rubbish' })).resolves.toBe(400);
  await expect(ask('POST', '/backup/password', { blinded: half })).resolves.toBe(403);
});

test("only the account's own key can delete the account and take the deletion back", async () => {
  const { wallet } = await createWallet();
  const message = readState().auth.accessToken;
  const ask = async (what: string, signature: string) => {
    const url = `${ACCOUNT_SERVICE_URL}/v2/public/auth/kestrel/${what}`;
    const body = JSON.stringify({ signature, message });
    return (await fetch(url, { method: 'POST', body })).status;
  };
  // This wallet is signed in to the same account and backed up too, but second, so its key isn't
  // the account's own.
  const { wallet: brought } = await signIn();
  await brought.generateKey(PASSWORD);
  await brought.backupShareToServer();
  for (const key of [Wallet.createRandom().privateKey, await brought.joinKey()]) {
    const foreign = new Wallet(key).signMessageSync(message);
    await expect(ask('request-delete', foreign)).resolves.toBe(403);
  }
  const own = new Wallet(await wallet.joinKey()).signMessageSync(message);
  await expect(ask('request-delete', own)).resolves.toBe(200);
  expect((await signIn()).record.status).toBe('deleting');
  await expect(ask('undelete', own)).resolves.toBe(200);
  expect((await signIn()).record.status).toBeUndefined();
});

test('no error contains a secret, and a locked wallet has none', async () => {
  const { wallet } = await createWallet();
  const secrets = secretsOf(readState());
  // `secretsOf` lists the key share last, and this line relies on that order.
  const [half = ''] = secrets.slice(-1);
  const failures = [];
  // Two of the answers contain the secret share itself, so an error that quotes the response would
  // reveal it.
  for (const fault of [
    { malformed: true },
    { json: { half } },
    { json: half },
    { status: 500 },
  ] as const) {
    await sandbox.addFault('/ziveder/v1', { ...fault, times: 1 });
    // A call that succeeds would put a string into the list and fail the `Error` check below, so
    // no fault can pass unnoticed.
    failures.push(await wallet.joinKey().catch((error: Error) => error));
  }
  // The JSON is cut off on purpose: a parser's message can quote the text it fails on.
  failures.push(await mpcSdk.getAddressFromKey(`{"half":"${half}`).catch((error: Error) => error));
  walletModule.lock();
  failures.push(await wallet.joinKey().catch((error: Error) => error));
  for (const failure of failures) {
    expect(failure).toBeInstanceOf(Error);
    for (const secret of secrets) expect(String((failure as Error).stack)).not.toContain(secret);
  }
  expect(failures.at(-1)).toBeInstanceOf(LockedError);
});
