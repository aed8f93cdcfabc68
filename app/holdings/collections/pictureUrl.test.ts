/*
 * Checks that `toPictureUrl` gives the same base64 URL for an SVG, however its contract encoded
 * it.
 */
import { toPictureUrl } from './pictureUrl';

/**
 * Contains a "%" that escapes nothing, a "#", and a letter that takes two bytes in UTF-8.
 */
const DRAWING =
  '<svg xmlns="http://www.w3.org/2000/svg" width="100%"><text fill="#f00">é</text></svg>';
const encoded = `data:image/svg+xml;base64,${Buffer.from(DRAWING).toString('base64')}`;

test.each([
  ['unescaped', `data:image/svg+xml;utf8,${DRAWING}`],
  ['with only one character escaped', `data:image/svg+xml,${DRAWING.replace('#', '%23')}`],
  ['fully escaped', `data:image/svg+xml,${encodeURIComponent(DRAWING)}`],
  ['in base64', encoded],
])('an SVG that a contract returns %s becomes base64', (_how, url) => {
  expect(toPictureUrl(url)).toBe(encoded);
});
