/*
 * Renders the auto-lock row with a real test store and checks that its label follows the saved
 * delay.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { act, render, screen } from '@testing-library/react-native';
import { setAutoLock } from 'app/core/settings/settingsSlice';
import { SorrelProvider } from 'app/design-system';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { AutoLock } from './AutoLock';

test('the row shows the delay, and "Never" for a delay that the sheet does not offer', async () => {
  const { store } = await openTestStore();
  await render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={METRICS}>
        <SorrelProvider>
          <BottomSheetModalProvider>
            <AutoLock />
          </BottomSheetModalProvider>
        </SorrelProvider>
      </SafeAreaProvider>
    </Provider>,
  );
  const value = screen.getByTestId('idSuffix');
  // Relies on the store's initial delay of 120 seconds.
  expect(value).toHaveTextContent('2 minutes');
  // 60 seconds would be "1 minute", but `toLabel` looks for the value among the offered delays
  // first. `act` lets the row render again before the check.
  await act(async () => store.dispatch(setAutoLock({ value: 60 })));
  expect(value).toHaveTextContent('Never');
});
