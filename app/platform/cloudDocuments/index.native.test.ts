const mockFiles = new Map<string, string>();

/** Simulates iCloud before iOS 17, where a placeholder is listed for a file that isn't downloaded yet. */
const mockCloud = {
  exists: async (path: string) =>
    mockFiles.has(path) || [...mockFiles.keys()].some(file => file.startsWith(`${path}/`)),
  readdir: async (folder: string) =>
    [...mockFiles.keys()].flatMap(file => (file.startsWith(folder) ? file.split('/').at(-1) : [])),
  triggerSync: async (placeholder: string) => {
    setTimeout(() => {
      mockFiles.set(placeholder.replace(/\.([^/]+)\.icloud$/, '$1'), 'fetched');
      mockFiles.delete(placeholder);
    }, 10);
  },
  readFile: async (path: string) => {
    const text = mockFiles.get(path);
    if (text === undefined) throw new Error('There is no such file');
    return text;
  },
};

jest.mock('react-native-cloud-storage', () => ({
  CloudStorage: mockCloud,
  CloudStorageScope: { AppData: 'app_data' },
}));

beforeEach(() => mockFiles.clear());
afterEach(() => jest.useRealTimers());

test('a file that is only in iCloud is listed by its name, and downloaded when it is read', async () => {
  const { cloudDocuments } = await import('./index.native');
  expect(await cloudDocuments.list('/BackupKeys')).toEqual([]);
  mockFiles.set('/BackupKeys/.far.txt.icloud', '');
  mockFiles.set('/BackupKeys/near.txt', 'here');
  expect(await cloudDocuments.list('/BackupKeys')).toEqual(['far.txt', 'near.txt']);
  await expect(cloudDocuments.read('/BackupKeys/far.txt')).resolves.toBe('fetched');
  await expect(cloudDocuments.read('/BackupKeys/near.txt')).resolves.toBe('here');
});

test.each([
  ['an empty cloud', {}, [], 20],
  [
    'files that come late, one after the other',
    { 'a.txt': 15, 'b.txt': 16 },
    ['a.txt', 'b.txt'],
    17,
  ],
  ['files that are there from the start', { 'a.txt': 0 }, ['a.txt'], 2],
])(
  "a patient listing returns all files, and doesn't wait longer than needed: %s",
  async (_what, comingAfter, names, seconds) => {
    jest.useFakeTimers();
    const { cloudDocuments } = await import('./index.native');
    for (const [name, after] of Object.entries(comingAfter)) {
      setTimeout(() => mockFiles.set(`/BackupKeys/${name}`, ''), after * 1000);
    }
    await jest.advanceTimersByTimeAsync(0);
    const start = Date.now();
    const listing = cloudDocuments
      .list('/BackupKeys', { isPatient: true })
      .then(found => [found, Math.round((Date.now() - start) / 1000)]);
    await jest.advanceTimersByTimeAsync(60_000);
    expect(await listing).toEqual([names, seconds]);
  },
);
