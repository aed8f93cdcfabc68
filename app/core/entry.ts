import { random } from 'app/platform/random';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { installGlobals } from './globals/installGlobals';
import { App } from './root/App';

// Phones have no `crypto` of their own, and packages look for it once, when they load.
random.installGlobally();
// Before the store is made and begins to restore.
installGlobals();

AppRegistry.registerComponent('QuillWallet', () => App);
// Under the name that generated phone projects start, and into the page in a browser.
registerRootComponent(App);
