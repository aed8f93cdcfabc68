import { credentials } from 'app/platform/credentials';
import { setSimulatedSensor } from './simulatedSensor';

const prompt = { title: 'Authentication required', cancel: 'Cancel' };
const pin = { account: 'wallet-biometric-password', text: '123456' };

beforeEach(async () => {
  setSimulatedSensor({ answer: 'ask', biometryType: 'Fingerprint' });
  await credentials.set('wallet-biometric', pin, { prompt });
});

test('a guarded credential is returned after the prompt', async () => {
  expect(await credentials.get('wallet-biometric', { prompt })).toEqual(pin);
});

test.each([
  ['refused', 'refuse', 'User canceled the operation.'],
  ['locked out', 'lockOut', 'Too many attempts. Try again later.'],
] as const)(
  'a guarded credential stays closed when the prompt is %s',
  async (_why, answer, message) => {
    setSimulatedSensor({ answer });
    await expect(credentials.get('wallet-biometric', { prompt })).rejects.toThrow(message);
    // The prompt appears even if the caller leaves it out.
    await expect(credentials.get('wallet-biometric')).rejects.toThrow(message);
  },
);

test('an unguarded credential needs no prompt and has a service of its own', async () => {
  setSimulatedSensor({ answer: 'refuse' });
  await credentials.set('wallet-no-authen', { ...pin, text: '654321' });
  expect(await credentials.get('wallet-no-authen')).toEqual({ ...pin, text: '654321' });

  await credentials.remove('wallet-no-authen');
  expect(await credentials.get('wallet-no-authen')).toBeUndefined();
});

test('a device without a sensor has no biometry type and still opens by passcode', async () => {
  setSimulatedSensor({ biometryType: null });
  expect(await credentials.getBiometryType()).toBeUndefined();
  expect(await credentials.get('wallet-biometric', { prompt })).toEqual(pin);
});
