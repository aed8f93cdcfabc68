/*
 * Renders the row inside a real store and presses its copy button, then reads both the toast in
 * the store and the clipboard.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { SorrelProvider, Text } from 'app/design-system';
import { clipboard } from 'app/platform/clipboard';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { Provider } from 'react-redux';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { AccountInfo } from './AccountInfo';

test('copies the address with its checksum, unless a suffix replaces the button', async () => {
  const { store } = await openTestStore();
  // Without an argument `suffixComponent` is undefined, which is the case where the copy button
  // appears.
  const show = (suffix?: string) => (
    <Provider store={store}>
      <SorrelProvider>
        <AccountInfo
          address={ALICE.toLowerCase()}
          showCopyAddress
          suffixComponent={suffix ? <Text>{suffix}</Text> : undefined}
        />
      </SorrelProvider>
    </Provider>
  );
  const { rerender } = await render(show());
  // The label is matched without regard to case, since this step is about finding the button and
  // not about the checksum.
  await userEvent.press(screen.getByLabelText(/^Copy address of 0xf39/i));
  await waitFor(() =>
    expect(store.getState().toast.toasts).toMatchObject([
      { content: 'Copied to clipboard', intent: 'success', duration: 700, $custom: true },
    ]),
  );
  // The row was given the lowercase address, so this equality holds only if copying restores the
  // checksum.
  await expect(clipboard.getText()).resolves.toBe(ALICE);
  await rerender(show('0.5 KEL'));
  expect(screen.queryByLabelText(/^Copy address/)).toBeNull();
});
