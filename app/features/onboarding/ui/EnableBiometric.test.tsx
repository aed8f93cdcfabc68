import { useRoute } from '@react-navigation/native';
import { render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { device } from 'app/platform/device';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { PropsWithChildren } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { EnableBiometric } from './EnableBiometric';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useRoute: jest.fn(),
  useNavigation: () => ({}),
}));

test.each([
  ['an Android phone says', true, 'create_wallet', 1],
  ['an iPhone does not say', false, 'create_wallet', 0],
  ['settings do not say', true, 'change_code', 0],
])('%s that a first wallet depends on the screen lock', async (_who, isAndroid, type, times) => {
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  jest.mocked(useRoute).mockReturnValue({ key: '', name: '', params: { type } });
  const { wrapper: Store } = await openTestStore();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Store>
      <SafeAreaProvider initialMetrics={METRICS}>
        <SorrelProvider>{children}</SorrelProvider>
      </SafeAreaProvider>
    </Store>
  );
  await render(<EnableBiometric />, { wrapper });
  expect(screen.getByText('Biometric authentication')).toBeOnTheScreen();
  expect(screen.queryAllByText(/switch off this phone's screen lock/)).toHaveLength(times);
});
