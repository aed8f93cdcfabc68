import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { device } from '../device';
import { WebView } from './index.native';
import type { PageMessage, WebViewHandle } from './types';

type NativeEvent = { nativeEvent: Record<string, unknown> };
type NativeListener = (event: NativeEvent) => unknown;

let native: Record<string, NativeListener>;
jest.mock('react-native-webview', () => ({
  WebView(props: typeof native) {
    native = props;
    return null;
  },
}));

const blank = { renderLoading: () => <></>, renderError: () => <></> };

afterEach(() => jest.restoreAllMocks());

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
  await render(<WebView {...blank} uri={FALCON} onMessage={message => heard.push(message)} />);
  for (const { do: listener, ...nativeEvent } of events) native[listener]?.({ nativeEvent });
  expect(heard).toEqual(url ? [{ url, data: 'text' }] : []);
});

test('a page that calls off a load on Android doesn’t pass for the one that never came', async () => {
  jest.replaceProperty(device, 'isAndroid', true);
  const shown: string[] = [];
  await render(
    <WebView
      {...blank}
      uri={FALCON}
      onLoadEnd={url => shown.push(url)}
      onNavigationStateChange={({ url }) => shown.push(url)}
    />,
  );
  const end = { nativeEvent: { url: OTHER } };
  native.onLoadEnd?.(end);
  native.onNavigationStateChange?.(end.nativeEvent as never);
  expect(shown).toEqual([FALCON, FALCON]);

  native.onLoadStart?.(end);
  native.onLoadEnd?.(end);
  native.onNavigationStateChange?.(end.nativeEvent as never);
  expect(shown.slice(2)).toEqual([OTHER, OTHER]);
});

test('a page whose process has ended can be loaded again', async () => {
  const view = createRef<WebViewHandle>();
  const renderError = jest.fn(() => <></>);
  await render(<WebView {...blank} ref={view} uri={FALCON} renderError={renderError} />);
  native.onLoadEnd?.({ nativeEvent: { url: OTHER } });
  await act(async () => native.onRenderProcessGone?.({ nativeEvent: {} }));
  expect(renderError).toHaveBeenCalled();
  await act(async () => view.current?.reload());
  expect(native.source).toMatchObject({ uri: OTHER });
});

test('a page has no say in where its user goes, as often as they go there', async () => {
  const view = createRef<WebViewHandle>();
  await render(<WebView {...blank} ref={view} uri={FALCON} />);
  const sources = [native.source];
  for (const url of [OTHER, OTHER, 'javascript:alert(1)']) {
    await act(async () => view.current?.load(url));
    sources.push(native.source);
  }
  expect(sources).toMatchObject([{ uri: FALCON }, { uri: OTHER }, { uri: OTHER }, { uri: OTHER }]);
  expect(sources[2]).not.toEqual(sources[1]);
  expect(sources[3]).toBe(sources[2]);
});
