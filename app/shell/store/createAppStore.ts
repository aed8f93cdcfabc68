import { configureStore, createDynamicMiddleware } from '@reduxjs/toolkit';
import { provideStore } from 'app/core/store/access';
import { connectServerCaches } from 'app/core/store/serverCaches';
import type { KeyValueStore } from 'app/platform/keyValueStore/types';
import { rootSaga } from 'app/shell/start/rootSaga';
import { persistStore } from 'redux-persist';
import createSagaMiddleware from 'redux-saga';
import { chainConfigsMiddleware } from './chainConfigsMiddleware';
import { EntryStorage, forgetOnReset } from './persistence/entryStorage';
import { createRootReducer } from './rootReducer';

/** Makes the store and starts restoring what the key-value store remembers. */
export function createAppStore(keyValueStore: KeyValueStore) {
  const storage = new EntryStorage(keyValueStore);
  const sagas = createSagaMiddleware();
  const cacheMiddleware = createDynamicMiddleware();
  const { reducer, addReducer } = createRootReducer(storage);
  const store = configureStore({
    reducer,
    middleware: getDefault =>
      getDefault({
        immutableCheck: false,
        serializableCheck: false,
        actionCreatorCheck: false,
      }).concat(cacheMiddleware.middleware, sagas, chainConfigsMiddleware),
  });
  connectServerCaches(cache => {
    addReducer(cache);
    cacheMiddleware.addMiddleware(cache.middleware);
  });
  provideStore(store);
  const persistor = persistStore(store);
  sagas.run(rootSaga);
  sagas.run(forgetOnReset, storage);
  return { store, persistor };
}
