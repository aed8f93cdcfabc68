import { SorrelProvider } from 'app/design-system';
import { OverlayHost } from 'app/design-system/overlay/Overlay';
import { SheetProvider } from 'app/design-system/sheet/SheetProvider';
import { lists } from 'app/platform/lists';
import { screen } from 'app/platform/screen';
import { persistor, store } from 'app/shell/store/store';
import { type ReactNode, useSyncExternalStore } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

lists.drawWhileBusy();

/**
 * What every screen, sheet and overlay of the wallet lies in. Nothing is drawn before the stored
 * state is there.
 */
export function AppProviders({ children }: { children: ReactNode }) {
  return (
    <Provider store={store}>
      <RestoredGate>
        <SafeAreaProvider initialMetrics={initialWindowMetrics ?? measureFrame()}>
          <SorrelProvider statusBar="adaptive">
            <SheetProvider>
              {children}
              <OverlayHost />
            </SheetProvider>
          </SorrelProvider>
        </SafeAreaProvider>
      </RestoredGate>
    </Provider>
  );
}

/** A browser tells its safe area late, and nothing would be drawn until then. */
function measureFrame() {
  const { window } = screen.getSizes();
  return {
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
    frame: { x: 0, y: 0, ...window },
  };
}

const isRestored = () => persistor.getState().bootstrapped;

/** Holds everything back until the stored state is there, then draws it in one go. */
function RestoredGate({ children }: { children: ReactNode }) {
  return useSyncExternalStore(persistor.subscribe, isRestored) ? children : null;
}
