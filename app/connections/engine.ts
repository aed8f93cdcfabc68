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
 * Transactions are sent by a room above this one, which the start of the app brings here. Somebody may agree to one
 * before that.
 */
export function provideSending(send: SendTransaction): void {
  provide(send);
  sending = Promise.resolve(send);
}

const ownHost = new URL(DISCOVERY_URL).hostname;
/** Of the methods that only the maker's pages may call. On a user's device any app may serve `localhost`. */
const OWN_PAGES = ENV === 'production' ? [ownHost] : [ownHost, 'localhost'];

let engine: Engine<SiteMetadata> | undefined;

/** Serves what sites and dApps ask for. It is made when the first one asks. */
export function getEngine(): Engine<SiteMetadata> {
  engine ??= new Engine<SiteMetadata>({
    actionQueue,
    sessionsManager,
    supportedChainIds: selectActiveChainConfigs(store.getState()).map(({ chainId }) => chainId),
    defaultChainId: ChainId.KESTREL,
    onDefaultChainIdChanged: chainId => void store.dispatch(setDefaultChainId(chainId)),
    whitelistRpcMethod: {
      [RPC_METHODS.REQUEST_PAGE]: OWN_PAGES,
      [RPC_METHODS.GET_CUSTOM_DATA]: OWN_PAGES,
      [RPC_METHODS.EXEC_CUSTOM_ACTION]: OWN_PAGES,
    },
    whitelistDomains: [ownHost],
    engineProvider: {
      ask: (chainId, method, params) => findProvider(chainId).send(method, params),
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
