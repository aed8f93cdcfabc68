import { chainsApi } from 'app/chains/state/chainsApi';
import { updateOfferedChains } from 'app/chains/state/chainThunks';
import { getActiveChainConfigs, getChainConfigFromChainId } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { NEED_APPROVAL_METHODS } from 'kits/dapp';
import { waitAtMost } from 'kits/waitAtMost';
import { toCaipAccount, toCaipChain } from './caip';

/** The method by which a dApp asks for the wallet's current account and network. */
export const INITIAL_DATA_METHOD = 'wallet_initialData';
export const WC_SUPPORTED_METHODS = [
  'eth_accounts',
  'eth_requestAccounts',
  ...NEED_APPROVAL_METHODS,
  INITIAL_DATA_METHOD,
];
const WC_SUPPORTED_EVENTS = ['accountsChanged', 'chainChanged'];

/** The chain IDs of the active networks, on which dApps may work. */
export const getWorkingChainIds = (): number[] => [
  ...new Set(getActiveChainConfigs().map(({ chainId }) => chainId)),
];

/** What the wallet offers a dApp: the given accounts and chains, by default all accounts on all active networks. */
export function getSupportedNamespaces({
  accounts = selectAllAccounts(store.getState()).map(({ address }) => address),
  chainIds = getWorkingChainIds(),
}: {
  accounts?: readonly string[];
  chainIds?: readonly number[];
} = {}) {
  const chains = chainIds.map(toCaipChain);
  return {
    eip155: {
      chains,
      accounts: chains.flatMap(chain => accounts.map(address => toCaipAccount(address, chain))),
      methods: WC_SUPPORTED_METHODS,
      events: WC_SUPPORTED_EVENTS,
    },
  };
}

/** The names of those `chainIds` that the wallet has, but that are switched off. */
export async function nameInactiveChains(chainIds: readonly number[]): Promise<string[]> {
  const active = getWorkingChainIds();
  const inactive = [...new Set(chainIds)].filter(id => !active.includes(id));
  // Right after the first start, the wallet may not have loaded its list of networks yet.
  if (!inactive.every(getChainConfigFromChainId)) {
    await waitAtMost(LONGEST_LOADING_MS, loadOfferedChains());
  }
  return inactive.flatMap(id => {
    const config = getChainConfigFromChainId(id);
    return config ? [config.displayName || appLabels.chainsNotEnabledModal.unnamed] : [];
  });
}

const LONGEST_LOADING_MS = 5000;

async function loadOfferedChains(): Promise<void> {
  const { initiate } = chainsApi.endpoints.getConfigs;
  const { data } = await store.dispatch(initiate(undefined, { subscribe: false }));
  if (data) store.dispatch(updateOfferedChains(data.chains));
}
