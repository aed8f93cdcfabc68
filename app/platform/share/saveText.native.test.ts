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

test('closing the folder picker of an iPhone is no error, and leaves no copy', async () => {
  jest.mocked(RNShare.open).mockRejectedValue(new Error('CANCELLED'));
  expect(await share.saveText(secret)).toBe(false);
  expect(mockFiles.size).toBe(0);
});

test('Android reports no choice even if there was one, so the file stays for a while', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.mocked(RNShare.open).mockRejectedValue(new Error('User did not share'));
  await share.saveText(secret);
  expect(mockFiles.size).toBe(1);
  jest.runAllTimers();
  expect(mockFiles.size).toBe(0);
});

test('a copy that remains because the system has ended the app is deleted at the next start', async () => {
  jest.mocked(RNShare.open).mockResolvedValue({ success: true, message: '' });
  expect(await share.saveText(secret)).toBe(true);
  expect(mockFiles.size).toBe(1);
  jest.clearAllTimers();
  share.clearUp();
  expect(mockFiles.size).toBe(0);
});
