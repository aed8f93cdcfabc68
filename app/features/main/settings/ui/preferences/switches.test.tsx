/*
 * Presses the real switch against a test store and checks which coins are then selected for swaps.
 * The Kestrel config is edited beforehand, so the test fails if the coin's chain is found by its
 * default URL.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Sig } from 'app/chains/Sig';
import { editChainConfig, KESTREL_CONFIG_ID } from 'app/chains/state/chainConfigsSlice';
import { SorrelProvider } from 'app/design-system';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { Provider } from 'react-redux';
import { SingleChainMode } from './switches';

test('single chain mode selects the Kestrel coin for swaps, even if the network has another RPC URL', async () => {
  const { store } = await openTestStore();
  const changes = { rpcUrl: 'https://node.example/rpc', defaultEnabled: true };
  store.dispatch(editChainConfig({ id: KESTREL_CONFIG_ID, changes }));
  await render(
    <Provider store={store}>
      <SorrelProvider>
        <SingleChainMode />
      </SorrelProvider>
    </Provider>,
  );
  await fireEvent.press(screen.getByText('Single chain mode'));
  // The default value gives `Sig.unwrap` a string even if no coin was selected.
  const { tokenIn = '', tokenOut } = store.getState().dex;
  expect(Sig.unwrap(tokenIn)?.chainConfigId).toBe(KESTREL_CONFIG_ID);
  expect(tokenOut).toBeUndefined();
});
