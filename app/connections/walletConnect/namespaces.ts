import { getActiveChainConfigs, getChainConfigFromChainId } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { NEED_APPROVAL_METHODS } from 'kits/dapp';
import { toCaipAccount, toCaipChain } from './caip';

export const WC_SUPPORTED_METHODS = [
  'eth_accounts',
  'eth_requestAccounts',
  ...NEED_APPROVAL_METHODS,
  'wallet_initialData',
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

/** The names of those networks that the wallet knows and that are switched off. */
export function nameInactiveChains(chainIds: readonly number[]): string[] {
  const active = getWorkingChainIds();
  return [...new Set(chainIds)]
    .filter(id => !active.includes(id))
    .flatMap(id => {
      const config = getChainConfigFromChainId(id);
      return config ? [config.displayName || 'Unknown'] : [];
    });
}
