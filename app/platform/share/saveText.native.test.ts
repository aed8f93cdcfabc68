import { Platform } from 'react-native';
import RNShare from 'react-native-share';
import { share } from './index.native';

const mockFiles = new Set<string>();
jest.mock('expo-file-system', () => {
  class Entry {
    readonly uri: string;
    constructor(folder: string | Entry, name: string) {
      this.uri = `${typeof folder === 'string' ? folder : folder.uri}/${name}`;
    }
    get exists() {
      return [...mockFiles].some(file => file.startsWith(this.uri));
    }
    create = () => mockFiles.add(this.uri);
    delete() {
      for (const file of mockFiles) if (file.startsWith(this.uri)) mockFiles.delete(file);
    }
  }
  return {
    Paths: { cache: 'cache' },
    Directory: class extends Entry {
      override create = () => mockFiles;
    },
    File: class extends Entry {
      write = async () => undefined;
    },
  };
});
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

test('a phone that ends the app before the copy is removed does so at the next start', async () => {
  jest.mocked(RNShare.open).mockResolvedValue({ success: true, message: '' });
  expect(await share.saveText(secret)).toBe(true);
  expect(mockFiles.size).toBe(1);
  jest.clearAllTimers();
  share.clearUp();
  expect(mockFiles.size).toBe(0);
});
