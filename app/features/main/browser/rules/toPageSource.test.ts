import { toPageSource } from './toPageSource';

const PDF = 'https://a.example/f?name=x&page=1.pdf';
const inViewer = `https://view.example/gview?embedded=true&url=${encodeURIComponent(PDF)}`;

test.each([
  ['a PDF on Android in the viewer, with its whole URL encoded', PDF, true, inViewer],
  ['a PDF on an iPhone directly', PDF, false, PDF],
  ['a URL that only contains ".pdf" directly', `${PDF}?v=2`, true, `${PDF}?v=2`],
])('loads %s', (_what, uri, isAndroid, source) => {
  expect(toPageSource(uri, { isAndroid, documentViewerUrl: 'https://view.example' })).toBe(source);
});
