/*
 * Checks that an SVG icon is replaced by an empty string on iOS before 18, and is kept elsewhere.
 */
import { device } from 'app/platform/device';
import { toSafeIcon } from './toSafeIcon';

afterEach(() => jest.restoreAllMocks());

// The ending counts only before `?` or `#`, in upper or lower case: "icon.png?from=icon.svg" is a
// PNG and stays.
test.each([
  ['iOS', '17.7.2', 'https://dapp.example/icon.svg', false],
  ['iOS', '17.7.2', 'https://dapp.example/Icon.SVG?size=48', false],
  ['iOS', '17.7.2', 'https://dapp.example/icons.svg#small', false],
  ['iOS', '17.7.2', 'data:image/svg+xml;base64,PHN2Zy8+', false],
  ['iOS', '17.7.2', 'https://dapp.example/icon.png?from=icon.svg', true],
  ['iOS', '17.7.2', 'data:image/png;base64,iVBORw0KGgo=', true],
  ['iOS', '18.0', 'https://dapp.example/icon.svg', true],
  ['Android', '14', 'https://dapp.example/icon.svg', true],
])('on %s %s, the icon %s is shown: %s', (system, version, url, isShown) => {
  jest.replaceProperty(device, 'isIOS', system === 'iOS');
  // Only the major version is compared: "17.7.2" is read as 17, which is below 18.
  jest.replaceProperty(device, 'osVersion', version);
  expect(toSafeIcon(url)).toBe(isShown ? url : '');
});
