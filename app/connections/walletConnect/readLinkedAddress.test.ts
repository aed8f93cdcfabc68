import { readLinkedAddress } from './readLinkedAddress';

test('a link to a page whose own address names a dApp leads to the page', () => {
  const page = 'https://falcon.example/?uri=wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';
  const link = new URL(`ravuvedazavar://in_app_browser?url=${page}`);
  expect(readLinkedAddress(link)).toBeNull();
});
