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
  /** As pulling the home screen's list does. */
  async reloadTokens() {
    // A cache that is asked for at once would join the store earlier than in the wallet.
    const { reloadFungibleTokens } = await import('app/holdings/tokens/fungibleTokens');
    return store.dispatch(reloadFungibleTokens());
  },
  /** As dApps on other devices do by themselves, whatever the wallet shows. */
  async disconnectDapps() {
    const { sessionsManager } = await import('app/connections/sessionsManager');
    await sessionsManager.deleteAllSessions();
  },
  /** As a page of that address does. Who needs the user has its site looked at first. */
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
  /** Only in this page. */
  var walletServices: typeof services;
}

/**
 * The wallet with some of its services in the reach of tests and benchmarks, for what no screen asks
 * of them.
 */
globalThis.walletServices = services;
installGlobals();

/** Plays Android, which may close the app's window and open another one in the same process. */
function Window() {
  const [isOpen, setOpen] = useState(true);
  services.setWindowOpen = setOpen;
  return isOpen && <App />;
}

registerRootComponent(Window);
