import { Platform } from 'react-native';
import type { GetOptions, SetOptions } from 'react-native-keychain';
import { playAppState } from '../appState/testing/playAppState';
import { credentials } from './index.native';
import { isPromptCancelled } from './promptErrors';
import { NO_SERVICE } from './types';

interface Entry extends SetOptions {
  username: string;
  password: string;
}

const mockEntries = new Map<string, Entry>();
/** How many more changes the phone makes before it crashes. */
let mockStepsLeft = Number.POSITIVE_INFINITY;
/** If set, each read fails with this error. */
let mockRefusal: Error | undefined;
/** What the phone reads instead of certain texts that it has stored. An error fails the read. */
const mockMisread = new Map<string, string | Error>();
let mockIsAway = false;

/** Like the keychain of iOS, this deletes an entry before it adds the new one. */
jest.mock('react-native-keychain', () => {
  const step = (change: () => void) => {
    if (mockStepsLeft <= 0) throw new Error('The phone stopped');
    mockStepsLeft -= 1;
    change();
  };
  return {
    ...jest.requireActual('react-native-keychain/src/enums'),
    getGenericPassword: async ({
      service = 'com.example.wallet',
      authenticationPrompt,
    }: GetOptions) => {
      if (authenticationPrompt && mockIsAway) throw new Error('Android cancelled the prompt');
      if (mockRefusal) throw mockRefusal;
      const entry = mockEntries.get(service);
      const password = entry && (mockMisread.get(entry.password) ?? entry.password);
      if (password instanceof Error) throw password;
      return entry ? { ...entry, password } : false;
    },
    setGenericPassword: async (username: string, password: string, options: SetOptions) => {
      const service = String(options.service);
      step(() => mockEntries.delete(service));
      step(() => mockEntries.set(service, { ...options, username, password }));
      return { service };
    },
    resetGenericPassword: async ({ service = 'com.example.wallet' }: { service?: string }) => {
      step(() => mockEntries.delete(service));
      return true;
    },
  };
});

const SERVICE = 'wallet-password';
const SYSTEM_NAME = 'com.example.wallet';
const prompt = { title: 'Authentication required', cancel: 'Cancel' };
const toCredential = (text: string) => ({ account: SERVICE, text });

beforeEach(() => {
  mockEntries.clear();
  mockStepsLeft = Number.POSITIVE_INFINITY;
  mockRefusal = undefined;
  mockMisread.clear();
});
afterEach(() => jest.restoreAllMocks());

test('an iPhone that crashes at any step of a change keeps the former entry', async () => {
  expect(Platform.OS).toBe('ios');
  await credentials.set(SERVICE, toCredential('old'));
  let steps = 0;
  for (let isChanged = false; !isChanged; steps += 1) {
    mockStepsLeft = steps;
    isChanged = await credentials.set(SERVICE, toCredential('new')).then(
      () => true,
      () => false,
    );
    mockStepsLeft = Number.POSITIVE_INFINITY;
    expect(await credentials.get(SERVICE)).toEqual(toCredential(isChanged ? 'new' : 'old'));
  }
  expect(steps).toBeGreaterThan(2);
  // No backup may move the keys to another phone.
  expect(mockEntries.get(SERVICE)?.accessible).toBe('AccessibleWhenUnlockedThisDeviceOnly');

  // A crash can leave such a copy behind.
  mockEntries.set(`${SERVICE}-former`, { username: SERVICE, password: 'old' });
  await credentials.remove(SERVICE);
  expect(mockEntries.size).toBe(0);
});

test.each([
  ["the former entry, if it can't decrypt the new one", new Error('Decryption failed'), 'old'],
  ['the former entry, if it reads another text', 'n?w', 'old'],
  ['no entry, if there was none', new Error('Decryption failed'), undefined],
])('an Android phone that fails to store a text keeps %s', async (_what, misread, former) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  if (former) await credentials.set(SERVICE, toCredential(former));
  mockMisread.set('new', misread);
  const refusal = 'Your phone failed to store this safely';
  await expect(credentials.set(SERVICE, toCredential('new'))).rejects.toThrow(refusal);
  expect(await credentials.get(SERVICE)).toEqual(former && toCredential(former));
});

test('reads an entry that an older version stored without a service name', async () => {
  const entry = { username: 'kestrel-wallet-user', password: 'envelope' };
  mockEntries.set(SYSTEM_NAME, entry);
  expect(await credentials.get(NO_SERVICE, { prompt })).toEqual({
    account: entry.username,
    text: entry.password,
  });
  await credentials.remove(NO_SERVICE);
  expect(mockEntries.has(SYSTEM_NAME)).toBe(false);
});

test.each([
  [28, 'BiometryAny'],
  [29, 'BiometryAny'],
  [30, 'BiometryAnyOrDevicePasscode'],
])(
  'Android %i always guards an entry, with an access control that this version supports',
  async (version, accessControl) => {
    jest.replaceProperty(Platform, 'OS', 'android');
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    await credentials.set(SERVICE, toCredential('123456'), { prompt });
    expect(mockEntries.get(SERVICE)).toMatchObject({ accessControl, storage: 'KeystoreAESGCM' });
  },
);

test.each([
  ['the screen lock was removed', { code: 'E_AUTH_INVALIDATED', message: 'Key invalidated' }, true],
  [
    'the key is no longer valid',
    { code: 'E_INTERNAL_ERROR', message: 'User changed or deleted their auth credentials' },
    true,
  ],
  [
    'the key was replaced',
    {
      code: 'E_INTERNAL_ERROR',
      message: 'Decryption failed: Authentication tag verification failed.',
    },
    true,
  ],
  ['the user cancels', { code: 'E_AUTH_CANCELED', message: 'Cancel' }, false],
])(
  'a guarded entry on Android counts as missing only if its key is lost: %s',
  async (_why, refusal, isMissing) => {
    mockRefusal = Object.assign(new Error(refusal.message), refusal);
    const answer = await credentials.get(SERVICE, { prompt }).catch(error => error);
    expect(answer).toBe(isMissing ? undefined : mockRefusal);
    expect(isPromptCancelled(answer)).toBe(!isMissing);
    // An unguarded entry may hold keys, so it must never count as missing.
    await expect(credentials.get(SERVICE)).rejects.toBe(mockRefusal);
  },
);

test('Android shows the fingerprint prompt only once the app is active', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const tell = playAppState();
  await credentials.set(SERVICE, toCredential('key'), { prompt });
  tell('background');
  mockIsAway = true;
  const answer = credentials.get(SERVICE, { prompt });
  expect(await credentials.get(SERVICE)).toEqual(toCredential('key'));
  mockIsAway = false;
  tell('active');
  expect(await answer).toEqual(toCredential('key'));
});
