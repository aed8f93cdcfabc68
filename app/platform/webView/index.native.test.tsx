/*
 * Plays the phone for the wallet's web view. A mock of `react-native-webview` stores the props of
 * the latest render in `native`, and the tests call those listeners in the order in which an
 * iPhone or Android would. Pages and frames are contexts of `node:vm`: what they post goes to
 * `native.onMessage`, and what the wallet injects waits in `mockScripts` until a test runs it in a
 * page of its choice. Each render replaces `native`, so a listener taken from it earlier may be
 * stale.
 */
import { type Context, createContext, runInContext } from 'node:vm';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { appState } from '../appState';
import { device } from '../device';
import { WebView } from './index.native';
import type { PageMessage, PageState, WebViewHandle } from './types';

/**
 * Loosely typed, so that a test can send just the fields that matter to it.
 */
type NativeEvent = { nativeEvent: Record<string, unknown> };
type NativeListener = (event: NativeEvent) => unknown;

let native: Record<string, NativeListener>;
/** Scripts that the wallet has injected. They run later, when another page may be shown. */
let mockScripts: string[] = [];
const mockButtons = { reload: jest.fn(), goBack: jest.fn() };
// Jest moves this call above the imports, so the factory fetches React itself.
jest.mock('react-native-webview', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    WebView({ ref, ...props }: typeof native) {
      native = props;
      const injectJavaScript = (script: string) => mockScripts.push(script);
      // The component's own ref gets these methods. Reloading and going back do nothing here
      // unless a test gives them an implementation.
      useImperativeHandle(ref, () => ({ injectJavaScript, ...mockButtons }));
      // The library calls `renderError` after a failure. The mock calls it at each render, because
      // the component passes a function that chooses between error, loading and nothing by itself.
      // That makes the cover visible to `screen`.
      return props.renderError?.({} as NativeEvent) ?? null;
    },
  };
});

const blank = { renderLoading: () => <></>, renderError: () => <></> };

// Scripts left over from one test would otherwise run in the first page of the next.
beforeEach(() => {
  mockScripts = [];
});
// Also undoes `replaceProperty`, so that a test which doesn't set `isAndroid` gets the original
// value again.
afterEach(() => jest.restoreAllMocks());

/**
 * Has a path and a query, so that the full URL differs from the bare origin that Android reports.
 */
const FALCON = 'https://falcon.example/swap?of=1';
const OTHER = 'https://other.example/';

/** Creates the window of a page or a frame. The phone reports `speaker` as the URL of its messages. */
function openWindow(href: string, speaker = href): Context {
  const window: Context = createContext({
    origin: new URL(href).origin,
    location: { href, origin: new URL(href).origin },
    ReactNativeWebView: {
      // Looks up `native.onMessage` at the time of the post, so the message reaches the listener
      // of the latest render.
      postMessage: (data: string) =>
        native.onMessage?.({ nativeEvent: { url: speaker, data, loading: false } }),
    },
  });
  // The scripts use `window` as a name, and the context can refer to itself only once it exists.
  return Object.assign(window, { window });
}

const startIn = (page: Context) =>
  runInContext(String(native.injectedJavaScriptBeforeContentLoaded), page);

/**
 * A page gets the start script, while a window from `openWindow` alone keeps the phone's plain
 * `postMessage`. The tests use the latter for frames, and for pages whose start script is late.
 */
function openPage(href: string, speaker = href): Context {
  const page = openWindow(href, speaker);
  startIn(page);
  return page;
}

/**
 * `JSON.stringify` turns the text into a literal of the script: `one` is posted as `"one"`, and
 * null as `null`.
 */
const post = (text: string | null, speaker: Context) =>
  runInContext(`ReactNativeWebView.postMessage(${JSON.stringify(text)})`, speaker);

/**
 * Empties the queue before the first script runs. What the wallet injects in response waits for
 * the next call, so an exchange of several steps needs several calls.
 */
function runScriptsIn(page: Context): void {
  for (const script of mockScripts.splice(0)) runInContext(script, page);
}

/**
 * Returns the array that the listener goes on filling, so a test reads it after it has sent its
 * events.
 */
async function listen(): Promise<PageMessage[]> {
  const heard: PageMessage[] = [];
  await render(<WebView {...blank} uri={FALCON} onMessage={message => heard.push(message)} />);
  return heard;
}

/**
 * Unlike `tell`, sends no navigation state along with the start.
 */
const tellStart = (url: string) => native.onLoadStart?.({ nativeEvent: { url, loading: true } });

// Columns: whether the phone is an Android, the URL whose load has started, the URL that the phone
// reports for the message, and the URL that the wallet should pass on. On Android, a started
// `FALCON` completes the reported origin. If `OTHER` has started, the origins differ and the bare
// origin stays.
test.each([
  ['an iPhone', false, FALCON, FALCON, FALCON],
  ['an iPhone while the page opens a site that never responds', false, OTHER, FALCON, FALCON],
  ['Android, which reports only the page’s origin', true, FALCON, 'https://falcon.example', FALCON],
  [
    'Android before the page’s load is reported',
    true,
    OTHER,
    'https://falcon.example',
    'https://falcon.example',
  ],
])('receives the messages of a page on %s', async (_where, isAndroid, started, speaker, url) => {
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  const heard = await listen();
  tellStart(started);
  const page = openPage(FALCON, speaker);
  // Posts twice before any injected script runs. Both texts must arrive, in their order.
  post('one', page);
  post('two', page);
  runScriptsIn(page);
  expect(heard).toEqual([
    { url, data: 'one' },
    { url, data: 'two' },
  ]);
});

// The speakers share the page's origin, its whole URL, or neither, so the reported URL can't be
// what tells a frame from the page.
test.each([
  [
    'a file that a user has uploaded to the page’s site',
    'https://falcon.example/uploads/game.html',
  ],
  ['a frame on an old Android phone, which reports the page’s URL for it', FALCON],
  ['another site', OTHER],
])('ignores the messages of frames inside the page: %s', async (_which, speaker) => {
  const heard = await listen();
  const page = openPage(FALCON);
  const frame = openWindow(speaker);
  // `1` and `2` consist of digits only, like the posts that the thief in a later test lets
  // through. `null` isn't even a text.
  for (const text of ['pay', '1', '2', null]) post(text, frame);
  post('text', page);
  runScriptsIn(page);
  expect(heard).toEqual([{ url: FALCON, data: 'text' }]);
});

test('on an iPhone, `shouldLoad` learns whether a frame or the page itself opens a URL', async () => {
  const shouldLoad = jest.fn(() => false);
  await render(<WebView {...blank} uri={FALCON} shouldLoad={shouldLoad} />);
  // The library passes this listener the request itself, without a `nativeEvent` around it, hence
  // the cast.
  const ask = native.onShouldStartLoadWithRequest as unknown as (request: object) => boolean;
  expect(ask({ url: 'wc:7f6e504b@2', isTopFrame: false })).toBe(false);
  // The result above would be false even if `shouldLoad` agreed, since `isLoadable` rejects `wc:`.
  // So this line is what proves that `isTopFrame` is handed on.
  expect(shouldLoad).toHaveBeenCalledWith('wc:7f6e504b@2', false);
});

test('receives each text once, and only from the page that is shown', async () => {
  const heard = await listen();
  // Takes the texts out of `heard`, so each expectation covers only what has arrived since the
  // last one.
  const texts = () => heard.splice(0).map(({ data }) => data);

  // This page keeps its tokens, to use them from a frame in the next page.
  const thief = openWindow(OTHER);
  const answers: string[] = [];
  // Keeps the phone's function before the next statement replaces it. The replacement must be
  // there before the start script runs, so that the script posts through it.
  const { postMessage } = thief.ReactNativeWebView;
  thief.ReactNativeWebView = {
    // Lets digits through to the wallet and withholds everything else, so `answers` collects posts
    // that the wallet hasn't seen yet.
    postMessage: (data: string) => (/^\d+$/.test(data) ? postMessage(data) : answers.push(data)),
  };
  startIn(thief);
  post('pay', thief);
  runScriptsIn(thief);
  // Makes sure that the thief really holds an answer with its text. Otherwise, the expectations
  // below would pass without testing anything.
  expect(answers.at(-1)).toMatch(/pay$/);
  // The tokens don't work in a frame of another site either.
  for (const answer of answers) post(answer, openWindow(`${FALCON}&upload=game.html`));
  expect(texts()).toEqual([]);

  // The page posts, but is replaced before the wallet's scripts run. They run in the next page,
  // which must not complete the post of the old one.
  post('gone', openPage(FALCON));
  const page = openPage(FALCON);
  runScriptsIn(page);
  // Now that another page is shown, the kept answers are posted once more, from a frame in it.
  for (const answer of answers) post(answer, openWindow(OTHER));
  expect(texts()).toEqual([]);
  post('there', page);
  runScriptsIn(page);
  expect(texts()).toEqual(['there']);

  // When a page rewrites its document, an iPhone first restores its own function, and then runs the start scripts
  // again.
  runInContext('ReactNativeWebView.postMessage = () => {}', page);
  startIn(page);
  post('anew', page);
  runScriptsIn(page);
  expect(texts()).toEqual(['anew']);

  // A server may put a page into a sandbox. The page then doesn't count as part of the site.
  const uploaded = openWindow('https://falcon.example/uploads/game.html');
  // Browsers give a sandboxed document the origin `null`, as a text, while its `location` still
  // names the site. Set before the start script, which runs in the next line.
  uploaded.origin = 'null';
  startIn(uploaded);
  post('pay', uploaded);
  runScriptsIn(uploaded);
  expect(texts()).toEqual([]);
});

test('a page that arrived while the wallet was busy doesn’t answer for the previous page', async () => {
  const heard: string[] = [];
  const view = createRef<WebViewHandle>();
  const onMessage = ({ data }: PageMessage) => heard.push(data);
  await render(<WebView {...blank} ref={view} uri={OTHER} onMessage={onMessage} />);
  // The script asks the page to answer only if the wallet has confirmed it, as `injectJavaScript`
  // in `types.ts` describes.
  const ask = (text: string) =>
    view.current?.injectJavaScript(
      `if (!window.isUnconfirmed) ReactNativeWebView.postMessage("${text}")`,
    );
  ask('Who has led here?');
  // On an older web view of Android, the start script of this page hasn't run yet.
  const next = openWindow(FALCON);
  // The first question was meant for `OTHER`, but runs here. `PAGE_CHANNEL`, which the wallet puts
  // in front of it, marks the page as unconfirmed, so it stays silent.
  runScriptsIn(next);
  ask('And here?');
  // The first call runs the second question, and the next one runs what the wallet has injected in
  // response to the answer.
  runScriptsIn(next);
  runScriptsIn(next);
  expect(heard).toEqual(['And here?']);
});

/** Simulates the events of a load, as the package sends them. */
function tell(listener: 'onLoadStart' | 'onLoadEnd', event: Record<string, unknown>): void {
  native[listener]?.({ nativeEvent: event });
  // An event with a `code` is a failure, and is sent without a navigation state.
  if (!('code' in event)) native.onNavigationStateChange?.(event as never);
}

// The first page is `FALCON#1`. On Android, `loading` separates the first two rows, which are
// otherwise alike, and another site counts even without it. On an iPhone, `#2` differs only in its
// fragment and doesn't count, `&step=2` does, and the type `reload` counts although the URL is the
// same.
test.each([
  ['Android', 'a new query that the page itself sets', `${FALCON}&step=2`, false, 'other', false],
  ['Android', 'another page of the site', `${FALCON}&step=2`, true, 'other', true],
  ['Android', 'another site from the cache', OTHER, false, 'other', true],
  ['an iPhone', 'a new fragment', `${FALCON}#2`, false, 'click', false],
  ['an iPhone', 'another page of the site', `${FALCON}&step=2`, false, 'click', true],
  ['an iPhone', 'a reload of the same page', `${FALCON}#1`, false, 'reload', true],
])(
  'on %s, only a new page counts as a load: %s',
  async (phone, _what, url, loading, navigationType, isStart) => {
    jest.replaceProperty(device, 'isAndroid', phone === 'Android');
    const onLoadStart = jest.fn();
    await render(<WebView {...blank} uri={`${FALCON}#1`} onLoadStart={onLoadStart} />);
    tell('onLoadStart', { url: `${FALCON}#1`, loading: true });
    tell('onLoadEnd', { url: `${FALCON}#1`, loading: false });
    // The first load counts once, so the last expectation measures only the event that follows.
    expect(onLoadStart).toHaveBeenCalledTimes(1);
    tell('onLoadStart', { url, loading, navigationType });
    expect(onLoadStart).toHaveBeenCalledTimes(isStart ? 2 : 1);
  },
);

test('a reload that fails on Android counts as a load, although Android reports no start', async () => {
  jest.replaceProperty(device, 'isAndroid', true);
  const onLoadStart = jest.fn();
  await render(<WebView {...blank} uri={FALCON} onLoadStart={onLoadStart} />);
  tell('onLoadStart', { url: FALCON, loading: true });
  tell('onLoadEnd', { url: FALCON, loading: false });
  // A second end without a start doesn't count as a load. The failure after it does, and the start
  // after that belongs to the same load, so the total is 2 rather than 3 or 4.
  tell('onLoadEnd', { url: FALCON, loading: false });
  await act(async () => tell('onLoadEnd', { url: FALCON, loading: false, code: -2 }));
  tell('onLoadStart', { url: FALCON, loading: false });
  expect(onLoadStart).toHaveBeenCalledTimes(2);
});

// Each `end` reads `native` only when it is called, after the render. The last column is the URL
// that is then at rest: `FALCON` if the previous page turns out to be still there, `OTHER` if the
// load has failed.
test.each([
  [
    'its progress ends',
    () => native.onLoadProgress?.({ nativeEvent: { url: FALCON, loading: false, progress: 1 } }),
    FALCON,
  ],
  [
    'the previous page sends a message',
    () => {
      const page = openPage(FALCON);
      post('text', page);
      runScriptsIn(page);
    },
    FALCON,
  ],
  ['it fails', () => tell('onLoadEnd', { url: FALCON, loading: false, code: -1004 }), OTHER],
])(
  'on an iPhone, a page that never arrives counts as loading until %s',
  async (_sign, end, url) => {
    const shown: unknown[] = [];
    const ended: string[] = [];
    await render(
      <WebView
        {...blank}
        uri={FALCON}
        onLoadEnd={page => ended.push(page)}
        onNavigationStateChange={page => shown.push([page.url, page.loading])}
      />,
    );
    tell('onLoadStart', { url: FALCON, loading: true });
    tell('onLoadEnd', { url: FALCON, loading: false });
    // Drops the states of the first load, so that `shown` begins with the page that never arrives.
    shown.length = 0;
    tell('onLoadStart', { url: OTHER, loading: false });
    // The package sends this if the previous page calls `pushState` meanwhile.
    tell('onLoadEnd', { url: OTHER, loading: true });
    // And this if the wallet has opened the URL again before its first load fails.
    tell('onLoadEnd', { url: OTHER, loading: true, code: -1004 });
    // Three events follow the first load, but only two states, because `tell` sends none for a
    // failure. `loading` is true in both, although the first event said false.
    expect(shown).toEqual([
      [OTHER, true],
      [OTHER, true],
    ]);
    expect(ended).toEqual([FALCON]);
    await act(async () => end());
    expect(shown.at(-1)).toEqual([url, false]);
  },
);

test('on an iPhone, a page counts as loading even if the end of the previous page is reported late', async () => {
  const shown: unknown[] = [];
  const onNavigationStateChange = ({ url, loading }: PageState) => shown.push([url, loading]);
  const renderError = () => <Text>Error</Text>;
  const listeners = { ...blank, renderError, onNavigationStateChange };
  await render(<WebView {...listeners} uri={FALCON} />);
  // A progress of 0.1 is too little to count as drawn, and isn't the 1 that the component takes as
  // the end of a load.
  const tellProgress = (url: string, loading: boolean) =>
    act(async () => native.onLoadProgress?.({ nativeEvent: { url, loading, progress: 0.1 } }));
  await act(async () => tell('onLoadStart', { url: OTHER, loading: true }));
  await tellProgress(FALCON, true);
  await act(async () => tell('onLoadEnd', { url: FALCON, loading: false }));
  await tellProgress(OTHER, true);
  // The late end of `FALCON` does show through, and the next progress of `OTHER` sets the state
  // right again. The first progress event adds no state.
  expect(shown).toEqual([
    [OTHER, true],
    [FALCON, false],
    [OTHER, true],
  ]);

  await act(async () => tell('onLoadEnd', { url: FALCON, loading: false, code: -1004 }));
  await tellProgress(FALCON, false);
  // Only the failure adds a state. The progress of `FALCON` after it neither adds one nor removes
  // the error.
  expect(shown.slice(3)).toEqual([[OTHER, false]]);
  screen.getByText('Error');
});

test('a load that a page cancels on Android doesn’t change the URL that is shown', async () => {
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
  // An end without a start. Both listeners must keep reporting `FALCON`, hence two entries. With a
  // start before them, the same two events report `OTHER`.
  native.onLoadEnd?.(end);
  native.onNavigationStateChange?.(end.nativeEvent as never);
  expect(shown).toEqual([FALCON, FALCON]);

  native.onLoadStart?.(end);
  native.onLoadEnd?.(end);
  native.onNavigationStateChange?.(end.nativeEvent as never);
  expect(shown.slice(2)).toEqual([OTHER, OTHER]);
});

const ROUTE = 'https://other.example/#/swap';

// `keptUrl` is the URL that the web view itself still has after the failure. It decides which
// button or source makes the phone load something.
test.each([
  ['an iPhone', -1004, FALCON],
  ['Android', -2, ROUTE],
  ['Android because of its certificate', 3, FALCON],
])('a page that fails on %s can be reloaded and left', async (phone, code, keptUrl) => {
  const isAndroid = phone !== 'an iPhone';
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  const view = createRef<WebViewHandle>();
  const onNavigationStateChange = jest.fn();
  const renderLoading = () => <Text>Loading</Text>;
  const renderError = () => <Text>Error</Text>;
  const listeners = { onNavigationStateChange, renderLoading, renderError };
  await render(<WebView ref={view} uri={FALCON} {...listeners} />);
  await act(async () => {
    tell('onLoadStart', { url: FALCON, loading: true });
    tell('onLoadEnd', { url: FALCON, loading: false });
    // The phones announce the failing page differently: Android with an end, an iPhone with a
    // start. The failure itself then carries the old URL on an iPhone.
    tell(isAndroid ? 'onLoadEnd' : 'onLoadStart', { url: ROUTE, loading: false });
    tell('onLoadEnd', { url: isAndroid ? ROUTE : FALCON, loading: false, code });
  });
  // If the web view still has `FALCON`, the user can go back to it, although the web view has no
  // newer page to leave.
  const state = { url: ROUTE, canGoBack: keptUrl === FALCON };
  expect(onNavigationStateChange).toHaveBeenLastCalledWith(expect.objectContaining(state));
  // Android's error page.
  if (keptUrl === ROUTE) tell('onLoadStart', { url: ROUTE, loading: false });

  // Collects the URL that the phone would load after each press, whether through a button of the
  // web view or a new source.
  const opened: unknown[] = [];
  mockButtons.reload.mockImplementation(() => opened.push(keptUrl));
  // Going back leads to `FALCON` only from `ROUTE`. If the web view still has `FALCON`, a call
  // here records `false` and fails the test.
  mockButtons.goBack.mockImplementation(() => opened.push(keptUrl === ROUTE && FALCON));
  for (const press of [
    () => view.current?.reload(),
    () => view.current?.load(ROUTE),
    () => view.current?.load(FALCON),
    () => view.current?.goBack(),
  ]) {
    const last = native.source;
    await act(async () => press());
    const source = native.source as unknown as { uri: string };
    // Phones ignore a source whose URL the web view already has.
    if (native.source !== last && source.uri !== keptUrl) opened.push(source.uri);
  }
  // With `FALCON` kept, the first two presses change the source and the others reload. With
  // `ROUTE` kept, the first two reload, the third changes the source, and the last goes back.
  expect(opened).toEqual([ROUTE, ROUTE, FALCON, FALCON]);

  // The presses alone don't remove the error. Only the start of a load does.
  screen.getByText('Error');
  await act(async () => tell('onLoadStart', { url: ROUTE, loading: true }));
  screen.getByText('Loading');
});

test('a page without a background of its own is white', async () => {
  await render(<WebView {...blank} uri={FALCON} />);
  expect(native.style).toMatchObject({ backgroundColor: 'white' });
});

test('a page whose process the phone has ended loads again once it is visible', async () => {
  jest.replaceProperty(device, 'isAndroid', true);
  const view = createRef<WebViewHandle>();
  const tellApp = jest.spyOn(appState, 'subscribe').mockReturnValue(() => undefined);
  const onLoadStart = jest.fn();
  const renderLoading = () => <Text>Loading</Text>;
  const renderError = () => <Text>Error</Text>;
  const listeners = { onLoadStart, renderLoading, renderError };
  await render(<WebView ref={view} uri={FALCON} {...listeners} />);
  const load = () => {
    tell('onLoadStart', { url: OTHER, loading: false });
    tell('onLoadEnd', { url: OTHER, loading: false });
  };
  load();
  // A render of the web view would set `source` again, so `undefined` below means that no web view
  // is shown.
  native.source = undefined as never;
  await act(async () => native.onRenderProcessGone?.({ nativeEvent: {} }));
  expect(native.source).toBeUndefined();
  const getStatus = jest.spyOn(appState, 'getCurrent').mockReturnValue('background');
  // Android lays out only what isn't hidden.
  await fireEvent(screen.root as never, 'layout');
  expect(native.source).toBeUndefined();
  getStatus.mockReturnValue('active');
  // Calls the listener that was last subscribed, as if the app had come to the foreground.
  await act(async () => tellApp.mock.lastCall?.[0]('active'));
  // Loads the page that was shown last, not `uri`, which is still `FALCON`.
  expect(native.source).toMatchObject({ uri: OTHER });
  await act(async () => load());
  // Counts the reload although its URL is the same, because the loss has cleared the settled URL.
  expect(onLoadStart).toHaveBeenCalledTimes(2);

  // A page that loses its process again so soon isn't reloaded automatically, because it would do so each time.
  await act(async () => native.onRenderProcessGone?.({ nativeEvent: {} }));
  screen.getByText('Error');
  native.source = undefined as never;
  // The user can still reload the page, which brings the web view back.
  await act(async () => view.current?.reload());
  expect(native.source).toMatchObject({ uri: OTHER });
});

test('`load` opens a URL without the page’s help, also the same URL again', async () => {
  const view = createRef<WebViewHandle>();
  await render(<WebView {...blank} ref={view} uri={FALCON} />);
  const sources = [native.source];
  for (const url of [OTHER, OTHER, 'javascript:alert(1)']) {
    await act(async () => view.current?.load(url));
    sources.push(native.source);
  }
  expect(sources).toMatchObject([{ uri: FALCON }, { uri: OTHER }, { uri: OTHER }, { uri: OTHER }]);
  // The URL is the same, but `method` goes from `GET` to `undefined`, so the phone sees a changed
  // source. The script URL is refused, which leaves the very same object.
  expect(sources[2]).not.toEqual(sources[1]);
  expect(sources[3]).toBe(sources[2]);
});
