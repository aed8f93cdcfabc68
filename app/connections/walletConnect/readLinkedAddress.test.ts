/*
 * Checks that `readLinkedAddress` takes only the link's own `uri` parameter, not one nested in
 * another parameter's value.
 */
import { readLinkedAddress } from './readLinkedAddress';

test("a link that opens a page isn't a dApp's link, even if the page's URL contains one", () => {
  const page = 'https://falcon.example/?uri=wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';
  const link = new URL(`ravuvedazavar://in_app_browser?url=${page}`);
  expect(readLinkedAddress(link)).toBeNull();
});
