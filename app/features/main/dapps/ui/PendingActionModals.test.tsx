import { act, render } from '@testing-library/react-native';
import { actionQueue } from 'app/connections/actionQueue';
import { setIsUnlocked } from 'app/core/app/appSlice';
import { crashReports } from 'app/platform/crashReports';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ActionType } from 'kits/dapp';
import { Provider } from 'react-redux';
import { PendingActionModals } from './PendingActionModals';

jest.mock('./sign/SignMessageModal', () => ({
  SignMessageModal() {
    throw new Error("The message can't be rendered");
  },
}));

test('a request whose sheet fails to render is refused, and the app keeps running', async () => {
  const { store } = await openTestStore();
  store.dispatch(setIsUnlocked(true));
  await render(
    <Provider store={store}>
      <PendingActionModals />
    </Provider>,
  );
  const arise = jest.spyOn(Toast, 'arise');
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(crashReports, 'report').mockReturnValue();
  const answer = await act(() =>
    actionQueue.watch(
      actionQueue.addAction({ type: ActionType.SIGN_MESSAGE, payload: {}, metadata: {} }),
    ),
  );
  expect(answer).toEqual({ status: 'rejected' });
  expect(arise).toHaveBeenCalled();
});
