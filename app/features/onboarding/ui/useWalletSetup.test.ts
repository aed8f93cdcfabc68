/*
 * Checks which lock screen a first wallet leads to, read from the arguments of a mocked
 * `navigate`.
 */
import { renderHook } from '@testing-library/react-native';
import { credentials } from 'app/platform/credentials';
import { useOnboarding } from './useWalletSetup';

/**
 * Jest moves `jest.mock` above the imports, and its factory may use an outer variable only if the
 * name starts with `mock`.
 */
const mockNavigate = jest.fn();
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({ navigate: mockNavigate }),
}));

test("a first wallet gets a PIN if the phone's prompt doesn't accept the passcode", async () => {
  jest.spyOn(credentials, 'canAskForEither').mockReturnValue(false);
  const { result } = await renderHook(useOnboarding);
  await result.current.createWallet();
  expect(mockNavigate).toHaveBeenCalledWith('SetupPINCode', expect.anything());
});
