/*
 * Runs `useTopDApps` against a test store to check that it leaves a category without dApps once
 * the home is shown again. `BrowserSections` hides the category title while the list is empty, so
 * this reset also brings the title back.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setQuickAccessDApps } from 'app/core/app/appSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { useTopDApps } from './HomeTopDApps';

test('an empty category is reset when the browser’s home is shown again', async () => {
  const { store, wrapper } = await openTestStore();
  const url = 'https://garden.example';
  const garden = { id: '1', title: 'Garden', url, icon: '', categories: ['dapp'], description: '' };
  store.dispatch(setQuickAccessDApps([garden]));
  const { result, rerender } = await renderHook(useTopDApps, { wrapper, initialProps: true });
  // The only dApp is listed under `dapp`, which isn't the category at this index.
  await act(async () => result.current.setCategory(2));
  expect(result.current.dapps).toEqual([]);
  // The hook's argument says whether the home is visible; false and then true stands for leaving
  // it and coming back.
  await rerender(false);
  await rerender(true);
  expect(result.current.dapps).toEqual([garden]);
});
