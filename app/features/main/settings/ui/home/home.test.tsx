import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { setActiveChainConfigIds } from 'app/chains/state/chainConfigsSlice';
import { selectSelectableChains } from 'app/chains/state/selectChains';
import { SorrelProvider } from 'app/design-system';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { ActiveNetworks } from './ActiveNetworks';
import { Version } from './Version';

async function draw(row: ReactElement) {
  const { store } = await openTestStore();
  await render(
    <Provider store={store}>
      <SorrelProvider>{row}</SorrelProvider>
    </Provider>,
  );
  return store;
}

const quickly = (taps: number): number[] => Array(taps).fill(999);

test.each([
  ['ten taps switch it on', quickly(10), true],
  ['taps after the tenth change nothing', quickly(20), true],
  ['a pause restarts the count', [...quickly(9), 1000, ...quickly(8)], false],
  ['ten more after a pause switch it off', [...quickly(10), 1000, ...quickly(9)], false],
])('experimental mode: %s', async (_why, pauses, isOn) => {
  const store = await draw(<Version />);
  const clock = jest.spyOn(Date, 'now');
  let now = Date.now();
  for (const pause of pauses) {
    now += pause;
    clock.mockReturnValue(now);
    await fireEvent.press(screen.getByText('Version'));
  }
  clock.mockRestore();
  expect(store.getState().settings.experimentalEnabled).toBe(isOn);
});

test('the row shows four networks, "..." if there are more, and "All" if all are active', async () => {
  const store = await draw(<ActiveNetworks />);
  const { ids } = store.getState().chainConfigs.chainConfigs;
  const activate = (active: string[]) =>
    act(async () => void store.dispatch(setActiveChainConfigIds(active)));

  await activate(ids.slice(0, 4));
  expect(screen.queryByText('...')).toBeNull();
  await activate(ids.slice(0, 5));
  expect(screen.getByText('...')).toBeOnTheScreen();
  await activate(selectSelectableChains(store.getState()).map(getChainConfigId));
  expect(screen.getByText('All')).toBeOnTheScreen();
});
