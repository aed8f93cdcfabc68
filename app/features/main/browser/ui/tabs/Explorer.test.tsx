/*
 * Runs ExplorerProvider on a test store with a fake clock, and checks which tabs still have a
 * page. TabPage is replaced by a text with the tab's address, so finding that text means that the
 * page is held, and no web view is needed.
 */
import { act, render, screen } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { Text as MockText } from 'react-native';
import { Provider } from 'react-redux';
import type { BrowserTab } from '../../rules/tabs';
import { BrowserServices } from '../../state/BrowserServices';
import { ExplorerProvider } from './ExplorerProvider';
import type { PageMotion } from './TabPage';

jest.mock('./TabPage', () => ({
  TabPage: ({ tab }: { tab: BrowserTab }) => <MockText>{tab.initialUri}</MockText>,
}));

test('a hidden tab is offloaded after two minutes without changes, and loads again when it is shown', async () => {
  const { store } = await openTestStore();
  // With `advanceTimers` the fake clock also moves on with real time, so promises that wait for a
  // timer can still settle.
  jest.useFakeTimers({ advanceTimers: true });
  const open = (name: string) => {
    BrowserServices.openInNewTab(`https://${name}.example`);
    return BrowserServices.activeTab() ?? '';
  };
  const hidden = open('hidden');
  open('shown');
  await render(
    <Provider store={store}>
      <ExplorerProvider {...({} as PageMotion)} />
    </Provider>,
  );
  const isHeld = (name: string) => screen.queryByText(`https://${name}.example`) !== null;
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

  await wait(119_000);
  // The new title restarts the two minutes. The hidden tab is therefore still held after 238
  // seconds in all, and gone after 240, which is 121 after the change.
  await act(async () => BrowserServices.updateTab({ tabId: hidden, title: 'New' }));
  await wait(119_000);
  expect(isHeld('hidden')).toBe(true);
  await wait(2000);
  expect([isHeld('hidden'), isHeld('shown')]).toEqual([false, true]);

  await act(async () => BrowserServices.maximize(hidden));
  expect(isHeld('hidden')).toBe(true);
  jest.useRealTimers();
});
