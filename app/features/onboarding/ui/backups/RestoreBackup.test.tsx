/*
 * Restores a known phrase through the real screen and checks which of its accounts end up in the
 * wallet. Only the cloud read is mocked; the balances come from the sandbox chain and the accounts
 * from the real wallet module. The two cases differ in what the device holds beforehand: nothing,
 * or the first account's key and the second account as a watched address.
 */
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import { addNewAddressWallet, addNewPKWallet } from 'app/wallets/state/addWallets';
import { walletModule } from 'app/wallets/walletModule';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { RestoreBackup } from './RestoreBackup';

/**
 * The public test phrase of Ethereum development tools such as Anvil. The addresses below are its
 * first two accounts, and the key belongs to the first.
 */
const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const FIRST_KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const SECOND = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';

const sandbox = provideSandbox();

beforeAll(() => {
  globalThis.SafeInset = METRICS.insets;
});

test.each([
  ['the first account, even if it is empty, and those that own KEL', false, [FIRST, SECOND]],
  ['watched accounts, but none whose key is on the phone', true, [SECOND]],
])('a restore adds %s', async (_accounts, isKnown, restored) => {
  jest.spyOn(cloudWallet, 'restore').mockResolvedValue(PHRASE);
  // With a balance of zero, the first account can be picked only for its position, not for what it
  // owns.
  await sandbox.rpc(2020, 'anvil_setBalance', FIRST, '0x0');
  const { store, wrapper } = await openTestStore();
  // Both cases use the same wallet module. Accounts left from the first case would count as
  // already held in the second and change its result.
  await walletModule.clear();
  await walletModule.unlock('123456');
  if (isKnown) {
    // The key makes the first account one that can sign, so the restore leaves it out. The second
    // is added by address only, so it is still restored.
    await store.dispatch(addNewPKWallet({ privateKey: FIRST_KEY })).unwrap();
    await store.dispatch(addNewAddressWallet({ address: SECOND })).unwrap();
  }
  await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <NavigationContainer>
        <RestoreBackup walletId="wallet" restoreMode="conventional" />
      </NavigationContainer>
    </SafeAreaProvider>,
    { wrapper },
  );
  await fireEvent.changeText(screen.getByLabelText('Backup password'), 'Heron over 9 hills');
  await userEvent.press(screen.getByRole('button', { name: 'Restore' }));
  await waitFor(() => {
    const [wallet] = walletModule.getWalletByType('seed_phrase');
    expect(wallet?.getState().accounts.map(({ address }) => address)).toEqual(restored);
  });
});
