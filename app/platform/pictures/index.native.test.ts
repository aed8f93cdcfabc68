import type { HostInstance } from 'react-native';
import { pictures } from './index.native';

const mockFiles = new Set<string>();
const mockShared: string[] = [];
jest.mock('app/platform/share/openShareSheet', () => ({
  async openShareSheet({ url }: { url: string }) {
    mockShared.push(url);
    return mockFiles.has(url);
  },
}));
jest.mock('react-native-view-shot', () => ({
  // A phone with an SD card may store the image there.
  captureRef: async () => 'file:///storage/card/cache/0xabc123.jpg',
}));
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///data/cache' },
  File: class {
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    async move({ uri }: { uri: string }) {
      mockFiles.add(uri);
    }
  },
}));

test('an image is shared from the app’s own cache, under the given name', async () => {
  expect(await pictures.share({} as HostInstance, '0xabc')).toBe(true);
  expect(mockShared).toEqual(['file:///data/cache/0xabc.jpg']);
});
