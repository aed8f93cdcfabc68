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

/** The providers around every screen, sheet and overlay. Renders nothing until the stored state is restored. */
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

/** Browsers report their safe area late. Without initial values, nothing would be rendered until then. */
function measureFrame() {
  const { window } = screen.getSizes();
  return {
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
    frame: { x: 0, y: 0, ...window },
  };
}

const isRestored = () => persistor.getState().bootstrapped;

/** Renders nothing until the stored state is restored, then everything at once. */
function RestoredGate({ children }: { children: ReactNode }) {
  return useSyncExternalStore(persistor.subscribe, isRestored) ? children : null;
}
