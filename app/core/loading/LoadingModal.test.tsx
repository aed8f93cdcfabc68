/*
 * Renders the loading overlay with a real store that holds just the app slice, and drives it by
 * dispatching loading states under fake timers.
 */
import { PortalProvider } from '@gorhom/portal';
import { configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react-native';
import { appReducer, setAppLoading } from 'app/core/app/appSlice';
import { SorrelProvider } from 'app/design-system';
import { OverlayHost } from 'app/design-system/overlay/Overlay';
import { Provider } from 'react-redux';
import { LoadingModal } from './LoadingModal';
import { SETTLING } from './useAppLoading';

test('the overlay shows a long wait, but not the time after it in which touches are still blocked', async () => {
  // Must come before the render, so that the timers which the components start are fake ones.
  jest.useFakeTimers();
  const store = configureStore({ reducer: { app: appReducer } });
  await render(
    <Provider store={store}>
      <SorrelProvider>
        <PortalProvider>
          <LoadingModal />
          <OverlayHost />
        </PortalProvider>
      </SorrelProvider>
    </Provider>,
  );
  const wait = async (loading: boolean | string) => {
    await act(() => store.dispatch(setAppLoading(loading)));
    // Long enough for a wait to count as long. Without this step the text wouldn't be there yet.
    await act(() => jest.advanceTimersByTime(1000));
  };
  await wait('Creating');
  expect(screen.getByText('Creating')).toBeVisible();
  // This state is a string in the same field as the texts, so it would appear as one if the
  // overlay didn't tell them apart.
  await wait(SETTLING);
  expect(screen.queryByText(SETTLING)).toBeNull();
});
