import { share } from './index.native';

const mockShared: unknown[] = [];
jest.mock('./openShareSheet', () => ({ openShareSheet: (what: unknown) => mockShared.push(what) }));

// Only web URLs are shared as links. A `file:` link would share the file itself.
test.each([
  ['https://garden.example/', 'url'],
  ['0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266', 'message'],
  ['file:///data/secret.txt', 'message'],
])('%s is shared as a %s', async (text, kind) => {
  await share.sendText(text, 'Title');
  expect(mockShared.at(-1)).toEqual({ [kind]: text, title: 'Title' });
});
