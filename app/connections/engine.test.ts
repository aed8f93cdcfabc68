/*
 * Takes one wallet through its dealings with a site: reading accounts and balances, signing,
 * sending, losing an account and being reset. Requests enter through `ask`. Those that need
 * consent wait in `actionQueue` until `agree` approves them or the reset refuses them. The engine,
 * the queue, the sessions and the store are shared by all steps, so each step builds on the state
 * that the earlier ones left, and their order matters.
 */
import { appUnlocked, walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { matchWallets } from 'app/wallets/state/heldWallets';
import { walletModule } from 'app/wallets/walletModule';
import { verifyMessage, Wallet } from 'ethers';
import { ConnectMethod, type RpcRequest } from 'kits/dapp';
import { runSaga, stdChannel } from 'redux-saga';
import { ALICE, BOB, MNEMONIC } from '../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../sandbox/startSandboxForApp.ts';
import { actionQueue } from './actionQueue';
import { connectionsSaga } from './connectionsSaga';
import { getEngine, provideSending } from './engine';
import { sessionsManager } from './sessionsManager';

provideSandbox();

/**
 * The default chain and the site's host are those of the session in `stored`, so these requests
 * belong to that session.
 */
const ask = (request: RpcRequest, chainId = 2020) =>
  getEngine().handleAdvanced({
    ...request,
    options: {
      chainId,
      connectMethod: ConnectMethod.INJECTED,
      clientMetadata: { url: 'https://falcon.example/swap' },
    },
  });

type Opened = Awaited<ReturnType<typeof openTestStore>>;

async function waitForRequest({ store }: Opened): Promise<void> {
  // Polls without a limit of its own: if no request ever reaches the queue, only the test runner's
  // timeout ends the wait.
  while (!store.getState().actionQueue.currentAction) {
    await new Promise(resolve => setTimeout(resolve, 5));
  }
}

/** Approves the next request, as a sheet does. */
async function agree(opened: Opened, result?: unknown): Promise<void> {
  // A request may reach the queue some time after `ask` was called. Approving at once could find
  // no current action.
  await waitForRequest(opened);
  actionQueue.approveCurrent({ result });
}

const stored = {
  id: 'page-falcon.example',
  type: 'injected',
  accounts: [ALICE, BOB],
  chainIds: [2020],
  metadata: { name: 'Falcon', origin: 'https://falcon.example', icons: [] },
  connectMethod: 'injected',
  createdAt: 1,
};

test("sites are served with the wallet's sessions, signers, chains and sending until the wallet is reset", async () => {
  const opened = await openTestStore();
  const { store } = opened;
  await walletModule.unlock('123456');
  const { privateKey } = Wallet.fromPhrase(MNEMONIC);
  await walletModule.addPrivateKeyWallet(privateKey);
  store.dispatch(matchWallets());
  // The first session is invalid, since its id is a number. Only the second one is loaded.
  await keyValueStore.set('dappSessions', JSON.stringify([{ ...stored, id: 5 }, stored]));

  // The answer is expected in lower case, in the order of the session's accounts.
  const accounts = [ALICE, BOB].map(address => address.toLowerCase());
  expect(await ask({ method: 'eth_accounts' })).toMatchObject({ result: accounts });
  expect(sessionsManager.getAllSessions()).toHaveLength(1);
  const balance = { method: 'eth_getBalance', params: [ALICE, 'latest'] };
  expect(await ask(balance)).toMatchObject({ result: expect.stringMatching(/^0x/) });
  // Chain 99 isn't configured, so the site gets the error for an unknown chain and no balance.
  expect(await ask(balance, 99)).toMatchObject({ error: { code: 4902 } });

  // A request that arrives while the wallet is locked waits for the unlock.
  walletModule.lock();
  // Not awaited: the promise settles only after the approval below, so waiting for it here would
  // block the test.
  const signing = ask({ method: 'personal_sign', params: ['Hello', ALICE] });
  // Seeing the request in the queue before the unlock proves that it arrived while the wallet was
  // locked.
  await waitForRequest(opened);
  await walletModule.unlock('123456');
  await agree(opened);
  // `verifyMessage` recovers the signer's address from the signature, so this shows that ALICE's
  // key signed exactly this text.
  expect(verifyMessage('Hello', String((await signing).result))).toBe(ALICE);

  const send = jest.fn(async () => '0xhash');
  const sending = ask({ method: 'eth_sendTransaction', params: [{ to: BOB, value: '0x5' }] });
  // Deliberately unlike the site's own `params`: the check below shows that `send` gets what was
  // approved, together with the site's metadata.
  const txRequest = { shown: true };
  await agree(opened, { txRequest });
  // `provideSending` is called only after the approval, as when the app has just started.
  setTimeout(provideSending, 50, send);
  expect(await sending).toMatchObject({ result: '0xhash' });
  expect(send).toHaveBeenCalledWith(txRequest, { url: 'https://falcon.example/swap' });

  // The engine reports the change through `onDefaultChainIdChanged`, which writes it to the
  // settings in the store.
  getEngine().updateState({ defaultChainId: 1 });
  expect(store.getState().settings.defaultChainId).toBe(1);

  // Stays in the queue until `walletReset` below empties it.
  const unanswered = ask({ method: 'personal_sign', params: ['Hello', ALICE] });
  await waitForRequest(opened);
  // As right after the app's start, `provideDapps` hasn't been called.
  const channel = stdChannel();
  // The saga hears only what is put into this channel, and the channel keeps nothing for later, so
  // the saga must run before the first `put`. Its own `put` effects go to the real store.
  runSaga({ channel, dispatch: store.dispatch }, connectionsSaga);
  // BOB isn't in the wallet, as if the app had closed between deleting his account and updating the session.
  const updated = new Promise(resolve => sessionsManager.on('updateSession', resolve));
  // `dispatch` returns the action, so the store handles it before the saga does.
  // `disconnectLostAccounts` gives up unless the state says that the app is unlocked.
  channel.put(store.dispatch(appUnlocked()));
  expect(await updated).toMatchObject({ updatePayload: { accounts: accounts.slice(0, 1) } });

  // The listener is added before the reset, so that the event can't be missed.
  const ended = new Promise<void>(resolve => sessionsManager.on('deleteAll', resolve));
  channel.put(walletReset());
  expect(await unanswered).toMatchObject({ error: { code: 4001 } });
  await ended;
  // After the reset a site gets an empty list of accounts, not an error.
  expect(await ask({ method: 'eth_accounts' })).toMatchObject({ result: [] });
});
