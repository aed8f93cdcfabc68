import { chainsApi } from 'app/chains/state/chainsApi';
import { updateOfferedChains } from 'app/chains/state/chainThunks';
import { getActiveChainConfigs, getChainConfigFromChainId } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { timeOutAsync } from 'app/design-system/time/waiting';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { NEED_APPROVAL_METHODS } from 'kits/dapp';
import { toCaipAccount, toCaipChain } from './caip';

/** Asks which account and network the wallet works with. */
export const INITIAL_DATA = 'wallet_initialData';
export const WC_SUPPORTED_METHODS = [
  'eth_accounts',
  'eth_requestAccounts',
  ...NEED_APPROVAL_METHODS,
  INITIAL_DATA,
];
const WC_SUPPORTED_EVENTS = ['accountsChanged', 'chainChanged'];

/** The ids of the networks that dApps may work on now. */
export const getWorkingChainIds = (): number[] => [
  ...new Set(getActiveChainConfigs().map(({ chainId }) => chainId)),
];

/** What the wallet offers a dApp: these accounts on these chains, or all that it has. */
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

/** The names of those networks that the wallet has and that are switched off. */
export async function nameInactiveChains(chainIds: readonly number[]): Promise<string[]> {
  const active = getWorkingChainIds();
  const inactive = [...new Set(chainIds)].filter(id => !active.includes(id));
  // Right after its first start the wallet doesn't know yet what it has.
  if (!inactive.every(getChainConfigFromChainId)) {
    await timeOutAsync([loadOfferedChains()], undefined, { timeOut: LONGEST_LOADING_MS });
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
