/*
 * Checks the three outcomes of `iconPicker`: a picture chosen by host whatever the path, "" for an
 * unlisted host, and `undefined` for text that isn't a URL.
 */
import { DISCOVERY_URL } from 'app/core/config/buildConfig';
import { iconPicker } from './iconPicker';

test.each([
  [
    'a page of the quest center',
    `${DISCOVERY_URL}/views`,
    require('app/assets/quest-center-mark.png'),
  ],
  ['any other site', 'https://localhost.garden.example', ''],
  ['an invalid URL', 'garden', undefined],
])('picks the icon of %s', (_what, url, picture) => {
  expect(iconPicker(url)).toEqual(picture);
});
