/*
 * Checks that the backup screen goes on showing the phrase it opened with when another wallet is
 * added underneath it. It uses a real test store and the wallet module, and replaces only the
 * navigation hook.
 */
import { act, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { walletModule } from 'app/wallets/walletModule';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ManualBackup } from './ManualBackup';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // The screen is rendered outside a navigator, where the real hook would throw. An empty object
  // is enough as long as the test presses nothing that navigates.
  useNavigation: () => ({}),
}));

test('the phrase stays the same if the current account changes to one of another wallet', async () => {
  const { store, wrapper } = await openTestStore();
  await walletModule.unlock('123456');
  const addWallet = (seed: string) => store.dispatch(addNewWallet({ seed })).unwrap();
  await addWallet(`${'test '.repeat(11)}junk`);
  await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <SorrelProvider>
        <ManualBackup />
      </SorrelProvider>
    </SafeAreaProvider>,
    { wrapper },
  );
  // The phrase is read asynchronously, so the test must wait for it before it changes the account.
  await screen.findByText('junk');
  // This phrase doesn't contain "junk", so the check below fails if the screen moves on to the new
  // wallet.
  await act(() => addWallet(`${'abandon '.repeat(11)}about`));
  expect(screen.getByText('junk')).toBeOnTheScreen();
});
