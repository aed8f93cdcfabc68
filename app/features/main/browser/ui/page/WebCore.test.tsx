/*
 * Checks when the warning over a restricted site may go away. The native web view is replaced by a
 * stub that keeps its latest props, so the test can report navigation states by hand.
 */
import { act, render, screen } from '@testing-library/react-native';
import { setRestrictedDApps } from 'app/core/app/appSlice';
import type { WebViewProps } from 'app/platform/webView/types';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { WebCore } from './WebCore';

let view: WebViewProps;
jest.mock('app/platform/webView', () => ({
  WebView(props: WebViewProps) {
    view = props;
    return null;
  },
}));

test('a restricted page stays covered until the next page is displayed', async () => {
  const { store, wrapper } = await openTestStore();
  store.dispatch(setRestrictedDApps(['drainer.example']));
  const insets = { top: 0, right: 0, bottom: 0, left: 0 };
  await render(
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets }}>
      <WebCore uri="https://drainer.example/" />
    </SafeAreaProvider>,
    { wrapper },
  );
  // Each call reports the same new URL; only `loading` and `previousUrl` vary, as these decide
  // whether the restricted page is gone.
  const goTo = (loading: boolean, previousUrl?: string) =>
    act(async () =>
      view.onNavigationStateChange?.({
        url: 'https://slow.example/',
        title: '',
        loading,
        canGoBack: false,
        canGoForward: false,
        previousUrl,
      }),
    );
  // The next page has only begun to load, so the restricted one is still displayed.
  await goTo(true);
  expect(screen.queryByText('Sorry!')).toBeTruthy();
  // The next page has failed to load, so the web view still has the restricted one.
  await goTo(false, 'https://drainer.example/');
  expect(screen.queryByText('Sorry!')).toBeTruthy();
  // Loading has ended and no restricted `previousUrl` is given, so the new page counts as
  // displayed and the cover is removed.
  await goTo(false);
  expect(screen.queryByText('Sorry!')).toBeNull();
});
