/*
 * Tests toasts from `Toast.arise` to the screen, with a real test store and a rendered container.
 * Some checks read the store and others the rendered texts, because a container shows just the
 * toasts of its own kind.
 */
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { announce } from 'app/platform/announce';
import { clipboard } from 'app/platform/clipboard';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { copyText } from './copyText';
import { ToastContainer } from './ToastContainer';

jest.mock('app/platform/announce');

/**
 * Returns a function rather than the list, so that a test reads the state as it is after its own
 * actions.
 */
async function openToasts({ $custom }: { $custom?: boolean } = {}) {
  const { store } = await openTestStore();
  await render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={METRICS}>
        <SorrelProvider>
          <ToastContainer $custom={$custom} />
        </SorrelProvider>
      </SafeAreaProvider>
    </Provider>,
  );
  return () => store.getState().toast.toasts;
}

/**
 * The texts from top to bottom, which means the newest first, while the store keeps the oldest
 * first.
 */
const getTexts = () =>
  screen.queryAllByTestId('changePassToast').map(text => text.props.children as string);

test('a sixth toast removes the oldest one, whose `onDismiss` is called', async () => {
  const getToasts = await openToasts();
  const onDismiss = jest.fn();
  await act(async () => {
    Toast.arise({ content: '1', onDismiss });
    for (const content of ['2', '3', '4', '5']) Toast.arise({ content });
  });
  expect(onDismiss).not.toHaveBeenCalled();
  // The limit of five counts both kinds of toast. This one pushes out "1" although the root's
  // container doesn't show it, so five records remain in the store but four texts on the screen.
  await act(async () => Toast.arise({ content: '6', $custom: true }));
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(getToasts()).toHaveLength(5);
  expect(getTexts()).toEqual(['5', '4', '3', '2']);
});

// With a duration of 0 no timer can close either toast, so what disappears was closed by the tap.
test('a toast goes when it is tapped, unless it is not closable', async () => {
  await openToasts();
  await act(async () => {
    Toast.arise({ content: 'Stays', duration: 0, closable: false, testID: 'stays' });
    Toast.arise({ content: 'Goes', duration: 0, testID: 'goes' });
  });
  await userEvent.press(screen.getByTestId('stays'));
  await userEvent.press(screen.getByTestId('goes'));
  // The text goes only after the closing spring and the removal delay, hence the wait.
  await waitFor(() => expect(getTexts()).toEqual(['Stays']));
});

test('a toast stays for as long as its text takes to read, unless it names a time', async () => {
  const getToasts = await openToasts();
  // 150 letters at 70 ms each make 10,500 ms, which is above the least duration and so isn't
  // raised to it.
  const content = 'letter'.repeat(25);
  await act(async () => {
    Toast.arise({ content });
    Toast.arise({ content, duration: 700 });
  });
  expect(getToasts().map(({ duration }) => duration)).toEqual([10_500, 700]);
});

test('a container shows only the toasts of its kind, and removes them when it unmounts', async () => {
  const getToasts = await openToasts({ $custom: true });
  await act(async () => {
    Toast.arise({ content: 'For the root' });
    Toast.arise({ content: 'For the sheet', $custom: true });
  });
  expect(getTexts()).toEqual(['For the sheet']);
  expect(announce).toHaveBeenLastCalledWith('For the sheet', undefined);
  // Unmounting runs the cleanup in `ToastItem` that destroys `$custom` toasts. The root's toast
  // was never rendered here and stays in the store.
  await screen.unmount();
  expect(getToasts().map(({ content }) => content)).toEqual(['For the root']);
});

test("a text that can't be copied isn't reported as copied", async () => {
  await openToasts();
  // Only the first call is rejected. The second copy succeeds, and its toast stands on top.
  jest.spyOn(clipboard, 'setText').mockRejectedValueOnce(new Error('Not allowed'));
  await act(async () => {
    await expect(copyText('0x1', { content: 'Copied' })).resolves.toBe(false);
    await expect(copyText('0x1', { content: 'Copied' })).resolves.toBe(true);
  });
  expect(getTexts()).toEqual(['Copied', commonLabel.errorMessage]);
});
