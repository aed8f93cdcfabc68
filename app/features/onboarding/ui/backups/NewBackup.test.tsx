/*
 * Takes the new-backup screen through a complete, successful backup and checks the toast at its
 * end. The owner's confirmation and the cloud write are mocked to succeed, so only the platform
 * flag differs between the cases. The form must be filled in first, with a long enough password
 * and the box ticked, or the button stays disabled.
 */
import { fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { AuthService } from 'app/lock/AuthService';
import { device } from 'app/platform/device';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { NewBackup } from './NewBackup';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // Reporting no focus makes the screen skip its return to the portfolio, so the stub needs no
  // `popTo`.
  useNavigation: () => ({ isFocused: () => false }),
}));

beforeAll(async () => {
  await openTestStore();
  // `BackupPassword` reads this global while it renders, so it has to be set beforehand.
  globalThis.SafeInset = METRICS.insets;
});

test.each([
  [
    'an iPhone, which uploads it later',
    true,
    'Backed up successfully. iCloud uploads it once you’re online and have space.',
    8000,
  ],
  ['any other device', false, 'Backed up successfully', undefined],
])('on %s, the toast says how far the backup got', async (_device, isIOS, content, duration) => {
  jest.replaceProperty(device, 'isIOS', isIOS);
  jest.spyOn(AuthService, 'confirmOwner').mockResolvedValue(true);
  jest.spyOn(cloudWallet, 'sync').mockResolvedValue();
  const arise = jest.spyOn(Toast, 'arise').mockReset();
  await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <SorrelProvider>
        <NewBackup walletId="wallet" />
      </SorrelProvider>
    </SafeAreaProvider>,
  );
  await fireEvent.changeText(screen.getByLabelText('Backup password'), 'Heron over 9 hills');
  await userEvent.press(screen.getByRole('checkbox'));
  await userEvent.press(screen.getByRole('button', { name: 'Next' }));
  // Comparing the whole list of calls also proves that there was just one toast. `toEqual` ignores
  // undefined properties, so the second case matches a call without `duration`.
  await waitFor(() =>
    expect(arise.mock.calls).toEqual([[{ content, intent: 'success', duration }]]),
  );
});
