import { Platform } from 'react-native';
import { keyValueStore } from './index.native';

const mockTexts = new Map<string, string>();

jest.mock('@react-native-async-storage/async-storage', () => ({
  setItem: async (key: string, text: string) => void mockTexts.set(key, text),
}));

test.each([
  ['Android stores 2 MB', 'android', 'a'.repeat(2_000_000), 'stored'],
  [
    'Android keeps the last text if the new one has more bytes',
    'android',
    '漢'.repeat(700_000),
    'refused',
  ],
  ['an iPhone stores them', 'ios', '漢'.repeat(700_000), 'stored'],
] as const)('%s', async (_what, system, text, expected) => {
  jest.replaceProperty(Platform, 'OS', system);
  await keyValueStore.set('settings', 'last');
  const outcome = await keyValueStore.set('settings', text).then(
    () => 'stored',
    () => 'refused',
  );
  expect(outcome).toBe(expected);
  expect(mockTexts.get('settings')).toHaveLength(outcome === 'stored' ? text.length : 4);
});
