import { Platform } from 'react-native';
import RNShare from 'react-native-share';
import { share } from './index.native';

const mockFiles = new Set<string>();
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'cache' },
  File: class {
    readonly uri: string;
    constructor(folder: string, name: string) {
      this.uri = `${folder}/${name}`;
    }
    get exists() {
      return mockFiles.has(this.uri);
    }
    create = () => mockFiles.add(this.uri);
    write = async () => undefined;
    delete = () => mockFiles.delete(this.uri);
  },
}));
jest.mock('react-native-share', () => ({ __esModule: true, default: { open: jest.fn() } }));

const secret = { name: 'recovery', text: 'secret', title: 'Save', message: 'Where?' };

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('an iPhone where no folder was chosen keeps no copy, and nothing has failed', async () => {
  jest.mocked(RNShare.open).mockRejectedValue(new Error('CANCELLED'));
  expect(await share.saveText(secret)).toBe(false);
  expect(mockFiles.size).toBe(0);
});

test('Android says of every choice that there was none: the chosen app can still read the file', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.mocked(RNShare.open).mockRejectedValue(new Error('User did not share'));
  await share.saveText(secret);
  expect(mockFiles.size).toBe(1);
  jest.runAllTimers();
  expect(mockFiles.size).toBe(0);
});
