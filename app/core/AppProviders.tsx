/*
 * Wraps `children` in the providers for safe areas, design system, portals and bottom sheets, from
 * the outside in.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { PortalProvider } from '@gorhom/portal';
import { SorrelProvider } from 'app/design-system';
import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

/** What every screen, sheet and overlay of the wallet lies in. */
export function AppProviders({ children }: { children: ReactNode }) {
  // `initialWindowMetrics` lets the first render know the insets without waiting for a
  // measurement.
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <SorrelProvider statusBar="adaptive">
        <PortalProvider>
          <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
        </PortalProvider>
      </SorrelProvider>
    </SafeAreaProvider>
  );
}
