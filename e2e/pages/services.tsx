import { installGlobals } from 'app/core/globals/installGlobals';
import { AuthService } from 'app/core/lock/AuthService';
import { App } from 'app/core/root/App';
import { registerRootComponent } from 'expo';

const services = { AuthService };

declare global {
  /** Only in this page. */
  var walletServices: typeof services;
}

/** The wallet with some of its services in the reach of tests, for what no screen asks of them yet. */
globalThis.walletServices = services;
installGlobals();
registerRootComponent(App);
