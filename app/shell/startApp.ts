import { installGlobals } from 'app/core/globals/installGlobals';
import { cookies } from 'app/platform/cookies';
import { random } from 'app/platform/random';
import { registerRootComponent } from 'expo';
import { AppRegistry, LogBox } from 'react-native';
import { App } from './root/App';

export function startApp(): void {
  // Phones have no `crypto` of their own, and packages look for it once, when they load.
  random.installGlobally();
  cookies.leaveOutOfRequests();
  // Before the store is made and begins to restore.
  installGlobals();
  // Warnings stand in the console; drawn over the app they would cover its buttons.
  LogBox.ignoreAllLogs();

  AppRegistry.registerComponent('QuillWallet', () => App);
  // Under the name that generated phone projects start, and into the page in a browser.
  registerRootComponent(App);
}
