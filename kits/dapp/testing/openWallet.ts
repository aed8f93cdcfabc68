/*
 * Sets up a whole wallet in memory around a real `Engine`, so that a test can send requests as a
 * page does and look at what the user was asked. A request goes from `openPage` through `ask` to
 * the engine, and an action that lands in the queue reaches `change` through the store. There the
 * simulated user answers the action at the front, which removes it and brings up the next one. The
 * closures share the list of actions and `user`, so a test can change the answers while the wallet
 * runs.
 */
import { ALICE, BOB, MALLORY, MNEMONIC } from '../../../sandbox/chains/worldMap.ts';
import { ProviderManager } from '../../chains';
import { SignerManager } from '../../wallet';
import { DefaultSigner } from '../../wallet/signing';
import { createDevice } from '../../wallet/testing/createDevice';
import {
  ActionQueue,
  type ActionStore,
  ActionType,
  ConnectMethod,
  type DappTransaction,
  Engine,
  type QueuedAction,
  type RequestOptions,
  RPC_METHODS,
  type RpcRequest,
  SessionsManager,
  unknownChain,
} from '../index';

class Signers extends SignerManager<DefaultSigner> {
  /**
   * As a field, this is set only after the constructor of `SignerManager` has finished.
   * `this.walletModule` is read at each call.
   */
  override createSigner = (address: string) => new DefaultSigner(address, this.walletModule);
}

/** The simulated user's answer to a request. `undefined` refuses it. */
type Answer = { result?: unknown } | undefined;

const CAPACITY = 50;
const LISTED_HOST = 'own.example';

/**
 * For tests: a wallet with the keys of Alice and Bob that also watches Mallory, on the chains of a sandbox. The
 * simulated user approves everything unless `user.answer` is replaced.
 */
export async function openWallet(sandboxUrl: string) {
  const chains = new ProviderManager({
    chainConfigs: [2020, 1].map(chainId => ({
      chainId,
      rpcUrl: `${sandboxUrl}/chains/${chainId}/rpc`,
    })),
  });
  const findProvider = (chainId: number) => {
    const provider = chains.getProvider(chainId);
    if (!provider) throw unknownChain();
    return provider;
  };
  const { wallets } = createDevice().start();
  await wallets.unlock('123456');
  // The position in the list becomes the index, so ALICE gets 0 and BOB 1. Another order would
  // pair the addresses with other indexes.
  await wallets.addSeedWallet(
    MNEMONIC,
    [ALICE, BOB].map((address, index) => ({ index, address })),
  );
  // Added by address alone, so `canSign` below leaves it out.
  await wallets.addAddressWallet(MALLORY);
  const signers = new Signers(wallets);

  /** Fills in the gas limit, nonce and gas price, as the app's sheet does. */
  const complete = async (txRequest: DappTransaction) => {
    const provider = findProvider(txRequest.chainId);
    // The request's own values come last and win over the estimates. Those that are `undefined`
    // are dropped first, as they would otherwise overwrite them: with `gasPrice: undefined`, the
    // price stays 3000000000.
    return {
      gasLimit: String(await provider.estimateGas(txRequest)),
      nonce: await provider.getTransactionCount(txRequest.from, 'pending'),
      gasPrice: '3000000000',
      ...Object.fromEntries(Object.entries(txRequest).filter(([, value]) => value !== undefined)),
    };
  };

  const agree = async ({ type, payload }: QueuedAction): Promise<Answer> => {
    // A page gets only Alice and chain 2020, though the wallet also holds Bob's key and supports
    // chain 1.
    if (type === ActionType.SESSION_REQUEST) {
      return { result: { accounts: [ALICE], chainIds: [2020] } };
    }
    // The empty object still approves: `change` takes only a falsy answer as a refusal.
    if (type !== ActionType.SIGN_TRANSACTION) return {};
    return {
      result: {
        txRequest: await complete((payload as { txRequest: DappTransaction }).txRequest),
      },
    };
  };
  // `answer` is read when an action's turn comes, so a replacement also counts for actions that
  // already wait. `agree` remains available for a replacement to call.
  const user = { seen: [] as QueuedAction[], agree, answer: agree, mostWaiting: 0 };

  let actions: QueuedAction[] = [];
  /** Replaces the queue. If its first action is new, the simulated user answers it. */
  const change = (next: QueuedAction[]) => {
    // The front actions are compared by identity. Going from [A] to [A, B] asks nothing, as A is
    // already being answered; going on to [B] asks about B.
    const [before] = actions;
    actions = next;
    user.mostWaiting = Math.max(user.mostWaiting, actions.length);
    const [current] = actions;
    if (!current || current === before) return;
    user.seen.push(current);
    // The answer comes in a later task, so the call that changed the queue returns before the
    // approval or refusal begins.
    setTimeout(async () => {
      const answer = await user.answer(current);
      if (answer) queue.approveCurrent({ ...answer, id: current.id });
      else queue.rejectCurrent({ id: current.id });
    });
  };
  const store: ActionStore = {
    getActions: () => actions,
    // A full list loses its ten oldest actions, including the one at the front: 50 become 40, and
    // the new one makes 41. The user is then asked about the new front.
    addAction: action => change([...actions.slice(actions.length < CAPACITY ? 0 : 10), action]),
    approveCurrent: () => change(actions.slice(1)),
    rejectCurrent: () => change(actions.slice(1)),
    removeAction: id => change(actions.filter(action => action.id !== id)),
    reset: () => change([]),
  };
  const queue = new ActionQueue(store);

  // Belongs to this one call of `openWallet`, so each wallet starts without stored sessions.
  const memory = new Map<string, string>();
  const sessions = new SessionsManager({
    storage: {
      get: async key => memory.get(key),
      set: async (key, text) => void memory.set(key, text),
    },
    parse: JSON.parse,
  });
  const engine = new Engine({
    actionQueue: queue,
    sessionsManager: sessions,
    supportedChainIds: [2020, 1],
    defaultChainId: 2020,
    whitelistDomains: [LISTED_HOST],
    whitelistRpcMethod: { [RPC_METHODS.GET_CUSTOM_DATA]: [LISTED_HOST] },
    engineProvider: {
      fetchFromNode: (chainId, method, params) => findProvider(chainId).send(method, params),
      // Expects `address` in lower case, because only the wallet's own addresses are converted
      // here.
      canSign: address => [ALICE, BOB].some(own => own.toLowerCase() === address),
      getSigner: address => signers.getSignerForAddress(address),
      async sendTransaction(request) {
        const { chainId, from } = request as DappTransaction;
        const signer = await signers.getSignerForAddress(from);
        const provider = findProvider(chainId);
        const signed = await signer?.connect(provider).signTransaction(request as object);
        return (await provider.broadcastTransaction(signed ?? '')).hash;
      },
    },
  });

  /** Sends a request as a page in the wallet's browser does. */
  const ask = (url: string, request: RpcRequest, options: Partial<RequestOptions> = {}) => {
    // The chain is the first one of the host's first session, or 2020 without a session. `options`
    // are spread last, so a test can override it.
    const [session] = sessions.getSessionsByHostname(new URL(url).hostname);
    return engine.handleAdvanced({
      ...request,
      options: {
        chainId: session?.chainIds[0] ?? 2020,
        connectMethod: ConnectMethod.INJECTED,
        clientMetadata: { url },
        ...options,
      },
    });
  };

  /** The provider that a page finds at `window.ethereum`. */
  const openPage = (url: string) => {
    let count = 0;
    return {
      on: () => undefined,
      removeListener: () => undefined,
      async request({ method, params }: { method: string; params?: unknown }) {
        count += 1;
        // Kept apart from `count`, which may rise while the answer is pending: with two requests
        // at once, the first must still compare with 1 when `count` is 2.
        const id = count;
        const answer = await ask(url, { id, method, params });
        if (answer.id !== id) throw new Error('The answer is for another request');
        if (answer.error) throw Object.assign(new Error(answer.error.message), answer.error);
        return answer.result;
      },
    };
  };
  return { engine, sessions, queue, user, ask, openPage };
}
