import { iconPicker } from './iconPicker';

test.each([
  ['a page of the quest center', 'http://localhost:8082/views', expect.anything()],
  ['any other site', 'https://localhost.garden.example', ''],
  ['an invalid URL', 'garden', undefined],
])('picks the icon of %s', (_what, url, picture) => {
  expect(iconPicker(url)).toEqual(picture);
});
