import { render } from '@testing-library/react-native';
import { WebView } from './index.native';
import type { PageMessage } from './types';

type NativeEvent = { nativeEvent: Record<string, unknown> };
type NativeListener = (event: NativeEvent) => unknown;

let native: Record<string, NativeListener>;
jest.mock('react-native-webview', () => ({
  WebView(props: typeof native) {
    native = props;
    return null;
  },
}));

const FALCON = 'https://falcon.example/swap?of=1';
const OTHER = 'https://other.example/';
const load = (url: string) => ({ do: 'onLoadStart', url });
const loaded = (url: string) => ({ do: 'onLoadEnd', url });
const hear = (url: string, loading = false) => ({ do: 'onMessage', url, loading, data: 'text' });

test.each([
  ['the page on iOS', [loaded(FALCON), hear(FALCON)], FALCON],
  [
    'the page on Android, which names its origin only',
    [loaded(FALCON), hear('https://falcon.example')],
    FALCON,
  ],
  ['a page that still loads', [load(FALCON), hear(FALCON, true)], FALCON],
  ['a frame of another site', [loaded(FALCON), hear(OTHER)], undefined],
  ['a frame without an origin', [loaded('about:blank'), hear('about:srcdoc')], undefined],
  [
    'a frame of the site that was shown before',
    [loaded(FALCON), load(OTHER), hear(FALCON, true)],
    undefined,
  ],
  [
    'the page while it stays, since a download is no page',
    [loaded(FALCON), load(OTHER), hear(FALCON)],
    FALCON,
  ],
])('a message of %s', async (_who, events, url) => {
  const heard: PageMessage[] = [];
  await render(<WebView uri={FALCON} onMessage={message => heard.push(message)} />);
  for (const { do: listener, ...nativeEvent } of events) native[listener]?.({ nativeEvent });
  expect(heard).toEqual(url ? [{ url, data: 'text' }] : []);
});
