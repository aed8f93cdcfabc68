import { getProvider } from 'app/chains/providers/getProvider';
import { selectActiveChainConfigs } from 'app/chains/state/selectChains';
import { DISCOVERY_URL, ENV } from 'app/core/config/buildConfig';
import { setDefaultChainId } from 'app/core/settings/settingsSlice';
import { store } from 'app/core/store/access';
import { signerManager } from 'app/wallets/signerManager';
import { selectAccountById } from 'app/wallets/state/selectWallets';
import { ChainId } from 'kits/chains';
import { Engine, type EngineProvider, RPC_METHODS, unknownChain } from 'kits/dapp';
import { canSign } from 'kits/wallet/WalletType';
import { actionQueue } from './actionQueue';
import { sessionsManager } from './sessionsManager';
import type { SiteMetadata } from './siteScanApi';

type SendTransaction = EngineProvider<SiteMetadata>['sendTransaction'];

let provide: (send: SendTransaction) => void;
let sending = new Promise<SendTransaction>(resolve => {
  provide = resolve;
});

/**
 * Sets the function that sends transactions. It belongs to a higher layer, so the app passes it in at its start. A
 * transaction that is approved earlier waits for it.
 */
export function provideSending(send: SendTransaction): void {
  provide(send);
  sending = Promise.resolve(send);
}

const firstPartyHost = new URL(DISCOVERY_URL).hostname;
/**
 * The hosts whose pages may call Kestrel's own methods. Production builds exclude `localhost`: any other app on the
 * user's device could serve a page there.
 */
const FIRST_PARTY_HOSTS = ENV === 'production' ? [firstPartyHost] : [firstPartyHost, 'localhost'];

let engine: Engine<SiteMetadata> | undefined;

/** The engine that serves the requests of sites and dApps. It is created on first use. */
export function getEngine(): Engine<SiteMetadata> {
  engine ??= new Engine<SiteMetadata>({
    actionQueue,
    sessionsManager,
    supportedChainIds: selectActiveChainConfigs(store.getState()).map(({ chainId }) => chainId),
    defaultChainId: ChainId.KESTREL,
    onDefaultChainIdChanged: chainId => void store.dispatch(setDefaultChainId(chainId)),
    whitelistRpcMethod: {
      [RPC_METHODS.REQUEST_PAGE]: FIRST_PARTY_HOSTS,
      [RPC_METHODS.GET_CUSTOM_DATA]: FIRST_PARTY_HOSTS,
      [RPC_METHODS.EXEC_CUSTOM_ACTION]: FIRST_PARTY_HOSTS,
    },
    whitelistDomains: [firstPartyHost],
    engineProvider: {
      fetchFromNode: (chainId, method, params) => findProvider(chainId).send(method, params),
      canSign(address) {
        const type = selectAccountById(store.getState(), address)?.type;
        return type !== undefined && canSign(type);
      },
      getSigner: address => signerManager.getSignerForAddress(address),
      sendTransaction: async (request, metadata) => (await sending)(request, metadata),
    },
  });
  return engine;
}

function findProvider(chainId: number) {
  try {
    return getProvider({ chainId });
  } catch {
    throw unknownChain();
  }
}
