import {
  configureStore,
  createDynamicMiddleware,
  type Middleware,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { provideStore } from 'app/core/store/access';
import { connectServerCaches } from 'app/core/store/serverCaches';
import { appState } from 'app/platform/appState';
import type { KeyValueStore } from 'app/platform/keyValueStore/types';
import { createAppStart } from 'app/shell/start/appStart';
import { rootSaga } from 'app/shell/start/rootSaga';
import { persistStore } from 'redux-persist';
import { runSaga, stdChannel } from 'redux-saga';
import { chainConfigsMiddleware } from './chainConfigsMiddleware';
import { EntryStorage } from './persistence/entryStorage';
import { createRootReducer } from './rootReducer';

/** Makes the store and starts restoring what the key-value store remembers. */
export function createAppStore(keyValueStore: KeyValueStore) {
  const storage = new EntryStorage(keyValueStore);
  const { middleware: appStart, startWorkflows } = createAppStart(() => {
    const channel = stdChannel<UnknownAction>();
    const { dispatch, getState } = store;
    runSaga({ channel, dispatch, getState }, rootSaga, persistor, storage);
    return channel.put;
  });
  const cacheMiddleware = createDynamicMiddleware();
  let hasNewCache = false;
  // A cache has its state from the next action on, and drops what it is asked before. That action can't
  // be sent when the cache joins: a screen that is being drawn may have loaded it.
  const receiveCaches: Middleware = () => next => action => {
    const isAsked = hasNewCache && typeof action === 'function';
    hasNewCache = false;
    if (isAsked) next({ type: 'serverCaches/joined' });
    return next(action);
  };
  const { reducer, addReducer } = createRootReducer(storage);
  const store = configureStore({
    reducer,
    middleware: getDefault =>
      getDefault({
        immutableCheck: false,
        serializableCheck: false,
        actionCreatorCheck: false,
      })
        .prepend(receiveCaches)
        .concat(cacheMiddleware.middleware, appStart, chainConfigsMiddleware),
  });
  connectServerCaches(cache => {
    addReducer(cache);
    hasNewCache = true;
    cacheMiddleware.addMiddleware(cache.middleware);
  });
  provideStore(store);
  const persistor = persistStore(store);
  // What changes is written a little later, when an app that has been left may not run any more.
  appState.subscribe(status => {
    if (status === 'active') return;
    void persistor.flush();
    storage.writeRefused().catch(error => Log.error('writeRefused', error));
  });
  return { store, persistor, startWorkflows };
}
