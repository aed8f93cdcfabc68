/*
 * Builds the app's root reducer and decides which parts of the state are stored on the device.
 * Some slices get an entry of their own; the combined reducer is then wrapped once more for the
 * root entry, which is given the slices of `keptInRoot`. The wallets are in both, so the two
 * entries restore from a single shared result of `restoreRoot`. The caller gets the wrapped
 * reducer and a function that adds the reducers of server caches later.
 */
import { combineSlices, type Reducer } from '@reduxjs/toolkit';
import type { knsApi } from 'app/chains/kns/knsApi';
import { chainConfigsReducer } from 'app/chains/state/chainConfigsSlice';
import { configurationsReducer } from 'app/chains/state/configurationsSlice';
import { devSettingsReducer } from 'app/chains/state/devSettingsSlice';
import { actionQueueReducer } from 'app/connections/actionQueueSlice';
import { walletConnectReducer } from 'app/connections/walletConnect/walletConnectSlice';
import type { deviceManagerApi } from 'app/core/api/deviceManagerApi';
import type { walletManagerApi } from 'app/core/api/walletManagerApi';
import { appReducer } from 'app/core/app/appSlice';
import { usdQuotesReducer } from 'app/core/rates/usdQuotesSlice';
import { settingsReducer } from 'app/core/settings/settingsSlice';
import type { ServerCache } from 'app/core/store/serverCaches';
import toastReducer from 'app/core/toast/toastSlice';
import { keepSoundRecords } from 'app/features/main/browser/rules/storedRecords';
import { browserReducer } from 'app/features/main/browser/state/browserSlice';
import { discoveryReducer } from 'app/features/main/browser/state/discoverySlice';
import { calendarReducer } from 'app/features/main/browser/state/firstParty/calendarSlice';
import { dailyCheckInReducer } from 'app/features/main/browser/state/firstParty/dailyCheckInSlice';
import { externalAuthConfigReducer } from 'app/features/main/browser/state/firstParty/externalAuthConfigSlice';
import { coinbaseDataReducer } from 'app/features/main/deposit/state/coinbaseDataSlice';
import { notificationsReducer } from 'app/features/main/notifications/state/notificationsSlice';
import { internalSettingsReducer } from 'app/features/main/settings/state/internalSettingsSlice';
import { dexReducer } from 'app/features/main/swap/state/dexSlice';
import { introductionReducer } from 'app/features/onboarding/state/introductionSlice';
import { portfolioReducer } from 'app/holdings/portfolioSlice';
import { localActivitiesReducer } from 'app/transactions/activity/localActivitiesSlice';
import { gasEstimationReducer } from 'app/transactions/fees/gasEstimationSlice';
import { receiveReducer } from 'app/transactions/receiveSlice';
import { transferReducer } from 'app/transactions/transfer/transferSlice';
import { authReducer } from 'app/wallets/state/authSlice';
import { walletReducer } from 'app/wallets/state/walletSlice';
import type { mpcApi } from 'app/wallets/ziveder/state/mpcApi';
import type { Transform } from 'redux-persist';
import autoMergeLevel2 from 'redux-persist/lib/stateReconciler/autoMergeLevel2';
import type { EntryStorage } from './persistence/entryStorage';
import { keepEntry } from './persistence/keepEntry';
import { restoreRoot } from './persistence/restoreRoot';
import { ROOT_VERSION } from './persistence/rootMigrations';
import { playbookReducer } from './playbookSlice';
import { userReducer } from './userSlice';

/**
 * The slices of the root entry. Their names become its `fields`, and their reducers supply the
 * initial states that stored data is compared with. A slice added here must have the same name in
 * `combineSlices` below.
 */
const keptInRoot = {
  auth: authReducer,
  settings: settingsReducer,
  wallet: walletReducer,
  notifications: notificationsReducer,
  devSettings: devSettingsReducer,
  chainConfigs: chainConfigsReducer,
  calendar: calendarReducer,
  introduction: introductionReducer,
  localActivities: localActivitiesReducer,
};

/**
 * The API modules are imported as types only, so naming them here doesn't load their code.
 */
type ServerCaches =
  typeof walletManagerApi | typeof knsApi | typeof deviceManagerApi | typeof mpcApi;

/**
 * Goes through the union of caches itself, not through a list of names, so that each `reducerPath`
 * is paired with the state of its own cache.
 */
type ServerCacheStates = {
  [Cache in ServerCaches as Cache['reducerPath']]: ReturnType<Cache['reducer']>;
};

/**
 * `in` runs on a slice before it is written. JSON has no `undefined`, so `ssoResponseUrl` is left
 * out of the stored text, while the copy leaves the slice in memory unchanged. `restoreAuth` drops
 * the field on reading too, in case an entry still has it.
 */
const neverStored: Transform<object, object> = {
  in: (slice, name) => (name === 'auth' ? { ...slice, ssoResponseUrl: undefined } : slice),
  out: slice => slice,
};

/**
 * Asks each reducer for its initial state by passing `undefined` and an action type made up for
 * this purpose. The defaults used for restoring thus can't drift from those of the slices.
 */
function getInitialState() {
  const slices = Object.entries<Reducer>(keptInRoot).map(([name, reducer]) => [
    name,
    reducer(undefined, { type: 'initial state' }),
  ]);
  // `Object.fromEntries` loses the link between a name and its type, so the cast states it again.
  return Object.fromEntries(slices) as {
    [Name in keyof typeof keptInRoot]: ReturnType<(typeof keptInRoot)[Name]>;
  };
}

export function createRootReducer(storage: EntryStorage) {
  // Belongs to one call of `createRootReducer`, so reducers made for different storages don't
  // share a result.
  let restoring: ReturnType<typeof restoreRoot> | undefined;
  const restore = () => {
    // Keeps the promise, not its result. An entry that asks while the first read is still running
    // therefore joins it, and the storage and the credential store aren't searched twice. Later
    // calls get the same result, even if the storage has changed since.
    restoring ??= restoreRoot(storage, getInitialState());
    return restoring;
  };
  // Shortens the entries that need only a list of fields and perhaps a version. The names are
  // checked against the slice's state, so a misspelled field doesn't compile.
  const keep = <S extends object>(
    key: string,
    reducer: Reducer<S>,
    fields: (keyof S & string)[],
    version?: number,
  ) => keepEntry(storage, reducer, { key, fields, version });

  // A slice given as a plain reducer is stored only if `keptInRoot` has it, too. `user` and
  // `dailyCheckIn` have an entry but name no fields for it.
  const slices = combineSlices({
    auth: authReducer,
    app: appReducer,
    settings: settingsReducer,
    toast: toastReducer,
    actionQueue: actionQueueReducer,
    notifications: notificationsReducer,
    devSettings: devSettingsReducer,
    usdQuotes: usdQuotesReducer,
    chainConfigs: chainConfigsReducer,
    gasEstimation: gasEstimationReducer,
    coinbaseData: coinbaseDataReducer,
    playbook: playbookReducer,
    calendar: calendarReducer,
    receive: receiveReducer,
    configurations: configurationsReducer,
    externalAuthConfig: externalAuthConfigReducer,
    introduction: introductionReducer,
    localActivities: localActivitiesReducer,
    transfer: keep('transfer', transferReducer, ['recentRecipient']),
    wallet: keepEntry(storage, walletReducer, {
      key: 'wallet',
      restore: async () => (await restore()).wallet,
    }),
    walletConnect: keep('walletConnect', walletConnectReducer, ['localVersion', 'pairings']),
    internalSettings: keep('internalSettings', internalSettingsReducer, [
      'kestrelOnlyNoticeMode',
      'ruinExchangeRates',
    ]),
    user: keep('user', userReducer, []),
    dailyCheckIn: keep('dailyCheckIn', dailyCheckInReducer, []),
    browser: keepEntry(storage, browserReducer, {
      key: 'browser',
      fields: ['bookmarks', 'histories', 'isSignOutDue', 'metadata', 'tabList'],
      repair: keepSoundRecords,
    }),
    discovery: keep('discovery', discoveryReducer, ['productDetails']),
    portfolio: keep(
      'portfolio',
      portfolioReducer,
      [
        'tokenColors',
        'ignoreTokens',
        'customTokens',
        'ignoreCollections',
        'customCollections',
        'complexMigrated',
      ],
      1,
    ),
    dex: keep('dex', dexReducer, ['userConfigs'], 1),
  });

  // Wraps the combined reducer from outside, so the slices with entries of their own run inside
  // this one.
  const reducer = keepEntry(
    storage,
    // Includes the states of the server caches, which are injected before anything can read them.
    slices as unknown as Reducer<ReturnType<typeof slices> & ServerCacheStates>,
    {
      key: 'root',
      version: ROOT_VERSION,
      fields: Object.keys(keptInRoot) as (keyof typeof keptInRoot)[],
      // With `autoMergeLevel2`, the fields of a restored slice are laid over the current ones
      // instead of replacing the slice. A stored `{ a: 1 }` over an initial `{ a: 0, b: 2 }` gives
      // `{ a: 1, b: 2 }`, so a field that an older entry lacks keeps its initial value.
      restore: async () => (await restore()).root,
      stateReconciler: autoMergeLevel2,
      transforms: [neverStored],
    },
  );
  return {
    reducer,
    // Injects into `slices`, which the wrapped reducer already calls, so the store needs no new
    // reducer. The state of the cache appears with the next action. It isn't among the `fields` of
    // the root entry.
    addReducer: ({ reducerPath, reducer }: ServerCache) => slices.inject({ reducerPath, reducer }),
  };
}
