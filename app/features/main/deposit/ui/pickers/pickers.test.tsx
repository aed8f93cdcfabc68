/*
 * Checks for both exchange pickers that tapping an asset without an account has no effect outside
 * the app: no request reaches the sandbox and no browser tab opens. Each picker is rendered with a
 * fresh test store, and the list must have loaded before the tap.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { browserTab } from 'app/platform/browserTab';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { provideSandbox } from '../../../../../../sandbox/startSandboxForApp.ts';
import { SelectBinanceAssets } from './SelectBinanceAssets';
import { SelectCoinbaseAssets } from './SelectCoinbaseAssets';

const sandbox = provideSandbox();

test.each([
  ['Binance', SelectBinanceAssets],
  ['Coinbase', SelectCoinbaseAssets],
])('without an account nothing is ordered at %s', async (_shop, Picker) => {
  const open = jest.spyOn(browserTab, 'open');
  const { wrapper } = await openTestStore();
  await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <NavigationContainer>
        <Picker />
      </NavigationContainer>
    </SafeAreaProvider>,
    { wrapper },
  );
  const coin = await screen.findByText('KESTREL');
  // Taken after the coin has appeared, so the requests that loaded the list aren't counted.
  const mark = await sandbox.mark();
  await fireEvent.press(coin);
  // An order would go out asynchronously. Without this pause the checks could pass before it had a
  // chance to show.
  await act(() => new Promise<void>(resolve => setTimeout(resolve, 100)));
  expect(await sandbox.requestsSince(mark)).toEqual([]);
  expect(open).not.toHaveBeenCalled();
});
