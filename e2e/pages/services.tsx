import { updateActiveNetworks } from 'app/chains/state/chainThunks';
import { installGlobals } from 'app/core/globals/installGlobals';
import { Currencies } from 'app/core/settings/currencies';
import { setCurrency, setHideTinyAmount } from 'app/core/settings/settingsSlice';
import { AuthService } from 'app/lock/AuthService';
import { App } from 'app/shell/root/App';
import { persistor, store } from 'app/shell/store/store';
import { recordRecentRecipient } from 'app/transactions/transfer/transferSlice';
import {
  checkWalletWithBalances,
  generateAddressesFromSeedPhrase,
} from 'app/wallets/secrets/discoverAddresses';
import { noAuthenStore } from 'app/wallets/secrets/pinStores';
import { signerManager } from 'app/wallets/signerManager';
import { addNewAddressWallet } from 'app/wallets/state/addWallets';
import { setAppLockEnabled } from 'app/wallets/state/authSlice';
import { createSeedWallet } from 'app/wallets/state/createFirstWallet';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { createMpcWallet, findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { createSignInClient } from 'app/wallets/ziveder/signInClient';
import { registerRootComponent } from 'expo';
import { ConnectMethod, NEED_APPROVAL_METHODS, type RpcRequest } from 'kits/dapp';
import { useState } from 'react';

const SCANNED_METHODS = [...NEED_APPROVAL_METHODS, 'eth_requestAccounts'];

const services = {
  store,
  persistor,
  AuthService,
  passwordModule,
  walletModule,
  signerManager,
  createMpcWallet,
  createSignInClient,
  noAuthenStore,
  createSeedWallet,
  setAppLockEnabled,
  addNewAddressWallet,
  updateActiveNetworks,
  setCurrency,
  Currencies,
  setHideTinyAmount,
  recordRecentRecipient,
  findMpcWallet,
  checkWalletWithBalances,
  generateAddressesFromSeedPhrase,
  setWindowOpen: (_isOpen: boolean) => {},
  /** Does the same as pulling down the list of the home screen. */
  async reloadTokens() {
    // Imported here, since an import at the top would add the cache to the store earlier than in the wallet.
    const { reloadFungibleTokens } = await import('app/holdings/tokens/fungibleTokens');
    return store.dispatch(reloadFungibleTokens());
  },
  /** Ends all sessions, as dApps on other devices can at any time. */
  async disconnectDapps() {
    const { sessionsManager } = await import('app/connections/sessionsManager');
    await sessionsManager.deleteAllSessions();
  },
  /** Sends a request as a page with this URL would. If the request needs the user, its site is scanned first. */
  async askAsSite(url: string, request: RpcRequest) {
    const { getEngine } = await import('app/connections/engine');
    const { scanWithTDS } = await import('app/connections/siteScanApi');
    const { sessionsManager } = await import('app/connections/sessionsManager');
    const scan = SCANNED_METHODS.includes(request.method) ? await scanWithTDS(url) : undefined;
    const { hostname, origin } = new URL(url);
    const [session] = sessionsManager.getSessionsByHostname(hostname);
    return getEngine().handleAdvanced({
      ...request,
      options: {
        chainId: session?.chainIds[0] ?? 2020,
        connectMethod: ConnectMethod.INJECTED,
        clientMetadata: {
          name: hostname,
          url: origin,
          icon: '',
          trustedLevel: scan?.trustedLevel,
          verificationData: scan?.metadata,
        },
      },
    });
  },
};

declare global {
  /** Exists only on this page. */
  var walletServices: typeof services;
}

/** Gives tests and benchmarks access to some of the wallet's services, for what no screen can do. */
globalThis.walletServices = services;
installGlobals();

/** Simulates Android, which may close the app's window and open another one in the same process. */
function Window() {
  const [isOpen, setOpen] = useState(true);
  services.setWindowOpen = setOpen;
  return isOpen && <App />;
}

registerRootComponent(Window);
