import { links } from 'app/platform/links';

test("the app's own links are passed to a listener until it unsubscribes", async () => {
  const received: string[] = [];
  const stop = links.subscribe(url => received.push(url));
  await links.open('ravuvedazavar://settings');
  await links.open('wc:7f6e504b@2?symKey=587d5484');
  await new Promise(resolve => setTimeout(resolve, 0));
  stop();
  await links.open('ravuvedazavar://send');
  await new Promise(resolve => setTimeout(resolve, 0));
  expect(received).toEqual(['ravuvedazavar://settings', 'wc:7f6e504b@2?symKey=587d5484']);
});

test.each([
  ['other:token=abc', 'other:'],
  ['javascript:alert(1)', 'javascript:'],
  ['settings', ''],
])(
  "the error for an unsupported link doesn't contain the link, which may hold a secret: %s",
  async (url, kind) => {
    await expect(links.open(url)).rejects.toThrow(new Error(`Nothing here opens "${kind}" links`));
  },
);
