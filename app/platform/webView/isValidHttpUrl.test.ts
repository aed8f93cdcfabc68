/*
 * Checks that absolute `http:` and `https:` URLs pass; `kestrel.example` has no scheme, so it
 * can't be parsed.
 */
import { isValidHttpUrl } from './isValidHttpUrl';

test.each([
  ['https://kestrel.example/terms', true],
  ['http://localhost:8082/pages/home', true],
  ['ftp://kestrel.example/terms', false],
  ['javascript:alert(1)', false],
  ['kestrel.example', false],
  ['', false],
])('%p is a web URL: %p', (text, isValid) => {
  expect(isValidHttpUrl(text)).toBe(isValid);
});
