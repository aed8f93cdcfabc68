import { render, screen, userEvent } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { SecretTextInput } from 'app/features/onboarding/ui/import/SecretTextInput';
import { screenPictures } from 'app/platform/screenPictures';
import { RecoveryPasswordView } from 'app/wallets/ziveder/ui/RecoveryPasswordView';
import { SafeAreaProvider } from 'react-native-safe-area-context';

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

test('no picture shows the words that were typed so far, nor a password that somebody looks at', async () => {
  let wishes = 0;
  jest.spyOn(screenPictures, 'prevent').mockImplementation(() => {
    wishes += 1;
    return () => {
      wishes -= 1;
    };
  });
  const draw = (words: string) => (
    <SafeAreaProvider initialMetrics={METRICS}>
      <SorrelProvider>
        <SecretTextInput kind="seedPhrase" value={words} />
        <RecoveryPasswordView password="secret" />
      </SorrelProvider>
    </SafeAreaProvider>
  );
  const { rerender } = await render(draw(''));
  expect(wishes).toBe(0);
  await rerender(draw('test test'));
  expect(wishes).toBe(1);
  await userEvent.press(screen.getByLabelText('Show password'));
  expect(wishes).toBe(2);
  await userEvent.press(screen.getByLabelText('Hide password'));
  await rerender(draw(''));
  expect(wishes).toBe(0);
});
