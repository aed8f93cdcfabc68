import { installGlobals } from 'app/core/globals/installGlobals';
import { cookies } from 'app/platform/cookies';
import { random } from 'app/platform/random';
import { registerRootComponent } from 'expo';
import { AppRegistry, LogBox } from 'react-native';
import { App } from './root/App';

export function startApp(): void {
  // Phones have no global `crypto`, and packages look for it only once, when they load.
  random.installGlobally();
  cookies.leaveOutOfRequests();
  // Must run before the store is created, because restoring its state uses these globals.
  installGlobals();
  // Warnings are still in the console. On the screen, they would cover the app's buttons.
  LogBox.ignoreAllLogs();

  AppRegistry.registerComponent('QuillWallet', () => App);
  // Registers the app under the name that generated phone projects start. In browsers, this also mounts it into the
  // page.
  registerRootComponent(App);
}
