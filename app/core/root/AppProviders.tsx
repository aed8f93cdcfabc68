import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { persistor, store } from 'app/core/store/store';
import { SorrelProvider } from 'app/design-system';
import { OverlayHost } from 'app/design-system/overlay/Overlay';
import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { PersistGate } from 'redux-persist/integration/react';

/**
 * What every screen, sheet and overlay of the wallet lies in. Nothing is drawn before the stored
 * state is there.
 */
export function AppProviders({ children }: { children: ReactNode }) {
  return (
    <Provider store={store}>
      <PersistGate persistor={persistor}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <SorrelProvider statusBar="adaptive">
            <BottomSheetModalProvider>
              {children}
              <OverlayHost />
            </BottomSheetModalProvider>
          </SorrelProvider>
        </SafeAreaProvider>
      </PersistGate>
    </Provider>
  );
}
