import { configureStore, type Store } from '@reduxjs/toolkit';
import { providerManager } from 'app/chains/providers/providerManager';
import { provideStore } from 'app/core/store/access';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { appState } from 'app/platform/appState';
import type { AppStateStatus } from 'app/platform/appState/types';
import { keyValueStore } from 'app/platform/keyValueStore';
import type { RootState } from 'app/shell/store/store';
import { signerManager } from 'app/wallets/signerManager';
import { walletModule } from 'app/wallets/walletModule';
import { computeAddress, Signature, SigningKey, toBeHex } from 'ethers';
import { ChainProvider } from 'kits/chains/ChainProvider';
import { DefaultSigner } from 'kits/wallet/signing';
import createSagaMiddleware from 'redux-saga';
import {
  getAccountLocalActivity,
  type LocalActivity,
  localActivitiesReducer,
} from '../../../activity/localActivitiesSlice';
import { loadModules } from './loadModules';
import type { World } from './World';

export const CHAIN_ID = 2020;
const NODE = { chainId: CHAIN_ID, rpcUrl: 'https://node.example', headers: {}, limitMs: 15_000 };

const PRIVATE_KEY = toBeHex(1, 32);
const { publicKey } = new SigningKey(PRIVATE_KEY);
export const ALICE = computeAddress(publicKey);
// Real signatures take milliseconds each.
SigningKey.prototype.sign = digest =>
  Signature.from({ r: `0x00${String(digest).slice(4)}`, s: toBeHex(1, 32), v: 27 });
SigningKey.recoverPublicKey = () => publicKey;
trackingManager.enableTrack = false;
Object.defineProperty(walletModule, 'isLocked', { value: false });

/** What stays on the device when the app ends. */
export interface Device {
  readonly texts: Map<string, string>;
  state: RootState;
}

export type App = Awaited<ReturnType<typeof startApp>>;

/** Starts the app on a device. It runs until `clock.endApp`. */
export async function startApp(world: World, device: Device) {
  const { clock, random } = world;
  const modules = await loadModules();
  const workflows = createSagaMiddleware();
  const store = configureStore({
    // Only the activities change. The rest of the state stays as it is.
    reducer: (state = device.state, action) => ({
      ...state,
      localActivities: localActivitiesReducer(state.localActivities, action),
    }),
    middleware: getDefault =>
      getDefault({ immutableCheck: false, serializableCheck: false }).concat(workflows),
  });
  provideStore(store);
  workflows.run(modules.outboxSaga);
  keepState(store, world, device);
  Object.assign(keyValueStore, openKeyValueStore(world, device));

  const provider = new ChainProvider(NODE);
  providerManager.getProvider = () => provider;
  const keys = {
    async getAccountByAddress() {
      await new Promise<void>(resolve => clock.inApp(random.between(1, 400), resolve));
      return { privateKey: PRIVATE_KEY };
    },
  };
  signerManager.getSignerForAddress = async address => new DefaultSigner(address, keys);
  const listeners = new Set<(status: AppStateStatus) => void>();
  appState.subscribe = listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  };

  modules.followPendingActivities();
  return {
    ...modules,
    provider,
    listActivities(): LocalActivity[] {
      const { items } = store.getState().localActivities;
      return Object.values(getAccountLocalActivity(items, ALICE.toLowerCase())?.data ?? {});
    },
    comeBack() {
      for (const listener of [...listeners]) listener('active');
    },
  };
}

/** Stores the state a little later, as the real store does. Changes just before the app ends are lost. */
function keepState(store: Store<RootState>, { clock, random }: World, device: Device): void {
  let isWritten = true;
  store.subscribe(() => {
    if (!isWritten) return;
    isWritten = false;
    clock.inApp(random.between(0, 60), () => {
      isWritten = true;
      device.state = store.getState();
    });
  });
}

function openKeyValueStore({ clock, random }: World, { texts }: Device) {
  const write = (change: () => void) =>
    new Promise<void>(resolve => {
      const tell = clock.toThisApp(resolve);
      // When the app ends, a write in progress may still finish.
      const plan = random.pick([clock.inApp, clock.inWorld]);
      plan(random.between(0, 3), () => {
        change();
        tell(0);
      });
    });
  return {
    get: async (key: string) => texts.get(key),
    set: (key: string, text: string) => write(() => texts.set(key, text)),
    remove: (key: string) => write(() => texts.delete(key)),
    keys: async () => [...texts.keys()],
  };
}
