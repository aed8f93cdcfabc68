/*
 * Assembles the Redux store from the root reducer, the API middleware, the sagas and the chain
 * middleware, then starts persistence and the sagas. One `EntryStorage` serves both the reducer
 * and `forgetOnReset`.
 */
import { configureStore } from '@reduxjs/toolkit';
import { knsApi } from 'app/chains/kns/knsApi';
import { deviceManagerApi } from 'app/core/api/deviceManagerApi';
import { mpcApi } from 'app/core/api/mpcApi';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { rootSaga } from 'app/core/start/rootSaga';
import type { KeyValueStore } from 'app/platform/keyValueStore/types';
import { persistStore } from 'redux-persist';
import createSagaMiddleware from 'redux-saga';
import { provideStore } from './access';
import { chainConfigsMiddleware } from './chainConfigsMiddleware';
import { EntryStorage } from './persistence/entryStorage';
import { forgetOnReset } from './persistence/forgetOnReset';
import { createRootReducer } from './rootReducer';

/** Makes the store and starts restoring what the key-value store remembers. */
export function createAppStore(keyValueStore: KeyValueStore) {
  const storage = new EntryStorage(keyValueStore);
  const sagas = createSagaMiddleware();
  const store = configureStore({
    reducer: createRootReducer(storage),
    // With the serializability check off, actions may carry `Error` objects, as the rejected ones
    // of `dispatchAfterInteraction` do.
    middleware: getDefault =>
      getDefault({
        immutableCheck: false,
        serializableCheck: false,
        actionCreatorCheck: false,
      }).concat(
        walletManagerApi.middleware,
        knsApi.middleware,
        deviceManagerApi.middleware,
        mpcApi.middleware,
        sagas,
        chainConfigsMiddleware,
      ),
  });
  // Must precede persistence and the sagas: code that they set off may use `access.ts`, which
  // throws until a store is provided.
  provideStore(store);
  const persistor = persistStore(store);
  // Sagas can run only once `configureStore` has mounted their middleware.
  sagas.run(rootSaga);
  sagas.run(forgetOnReset, storage);
  return { store, persistor };
}
