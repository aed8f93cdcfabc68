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

/** Creates the store, and starts to restore the state from the key-value store. */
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
  // Server caches (RTK Query) are added later, when their code loads. A new cache gets its state only with the next
  // action, and ignores requests before that. So an empty action precedes the next thunk. It can't be dispatched when
  // the cache is added, because React may be rendering then.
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
  // Changes are written with a delay. The system may stop an app in the background before that, so write them now.
  appState.subscribe(status => {
    if (status === 'active') return;
    void persistor.flush();
    storage.writeRefused().catch(error => Log.error('writeRefused', error));
  });
  return { store, persistor, startWorkflows };
}
