/*
 * Renders the chip list with a single network and looks for the expected name on the screen, once
 * for each variant of the Ethereum configuration.
 */
import { render, screen } from '@testing-library/react-native';
import type { ChainConfig } from 'app/chains/ChainConfig';
import { CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { openTestStore } from 'app/shell/store/openTestStore';
import { DexChainChipList } from './DexChainChipList';

const ETHEREUM = CHAIN_CONFIGS.get(1) as ChainConfig;

test.each<[what: string, changes: Partial<ChainConfig>, name: string]>([
  ['a known network passes for no other', {}, 'Ethereum'],
  ['an unknown one is called as the server says', { chainId: 77 }, 'Larkspur Testnet'],
  ['one of the user has its own name', { isCustom: true }, 'Larkspur Testnet'],
])('%s', async (_what, changes, name) => {
  const { wrapper } = await openTestStore();
  // `changes` is spread last so that it wins. The empty object of the first case therefore leaves
  // chain ID 1 together with the replaced display name.
  const config = { ...ETHEREUM, displayName: 'Larkspur Testnet', ...changes };
  await render(<DexChainChipList data={[config]} onChangeChainConfig={jest.fn()} />, { wrapper });
  expect(screen.getByText(name)).toBeTruthy();
});
