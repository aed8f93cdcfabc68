import { links } from 'app/platform/links';

test("the app's own links come back as link events until the listener leaves", async () => {
  const received: string[] = [];
  const stop = links.subscribe(url => received.push(url));
  await links.open('ravuvedazavar://settings');
  await new Promise(resolve => setTimeout(resolve, 0));
  stop();
  await links.open('ravuvedazavar://send');
  await new Promise(resolve => setTimeout(resolve, 0));
  expect(received).toEqual(['ravuvedazavar://settings']);
});

test.each([
  ['https://kestrel.example/help', true],
  ['RAVUVEDAZAVAR://settings', true],
  ['javascript:alert(1)', false],
  ['settings', false],
])('whether %s can be opened: %s', async (url, expected) => {
  expect(await links.canOpen(url)).toBe(expected);
});

test('a refused link is not repeated in the error, for it may hold a secret', async () => {
  await expect(links.open('other:token=abc')).rejects.toThrow('Nothing here opens "other:" links');
});
