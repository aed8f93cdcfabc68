import { render, screen, userEvent } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { RevealGate } from 'app/features/main/accounts/ui/reveal/RevealGate';
import { ImportPrivateKey } from 'app/features/onboarding/ui/import/PasteImport';
import { SecretTextInput } from 'app/features/onboarding/ui/import/SecretTextInput';
import { clipboard } from 'app/platform/clipboard';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { screenCapture } from 'app/platform/screenCapture';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { RecoveryPasswordView } from 'app/wallets/ziveder/ui/RecoveryPasswordView';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({}),
}));

/** How many parts of the screen prevent screenshots. */
let preventingScreens: number;

beforeEach(() => {
  preventingScreens = 0;
  jest.spyOn(screenCapture, 'prevent').mockImplementation(() => {
    preventingScreens += 1;
    return () => {
      preventingScreens -= 1;
    };
  });
});

const draw = (content: ReactNode) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <SorrelProvider>{content}</SorrelProvider>
  </SafeAreaProvider>
);

test('prevents screenshots while a typed recovery phrase or a shown password is visible', async () => {
  const drawFields = (words: string) =>
    draw(
      <>
        <SecretTextInput kind="seedPhrase" value={words} />
        <RecoveryPasswordView password="secret" />
      </>,
    );
  const { rerender } = await render(drawFields(''));
  expect(preventingScreens).toBe(0);
  await rerender(drawFields('test test'));
  expect(preventingScreens).toBe(1);
  await userEvent.press(screen.getByLabelText('Show password'));
  expect(preventingScreens).toBe(2);
  await userEvent.press(screen.getByLabelText('Hide password'));
  await rerender(drawFields(''));
  expect(preventingScreens).toBe(0);
});

test('prevents screenshots once the gate is passed', async () => {
  await render(
    draw(
      <RevealGate texts={appLabels.recoveryPhrase} isPassed>
        {null}
      </RevealGate>,
    ),
  );
  expect(preventingScreens).toBe(1);
});

test('prevents screenshots while a pasted private key is visible', async () => {
  const { store } = await openTestStore();
  jest.spyOn(clipboard, 'getText').mockResolvedValue('ab'.repeat(32));
  await render(
    draw(
      <Provider store={store}>
        <ImportPrivateKey />
      </Provider>,
    ),
  );
  expect(preventingScreens).toBe(0);
  await userEvent.press(screen.getByText('Paste from clipboard'));
  expect(await screen.findByText('ab'.repeat(32))).toBeOnTheScreen();
  expect(preventingScreens).toBe(1);
  await userEvent.press(screen.getByText('Clear'));
  expect(preventingScreens).toBe(0);
});
