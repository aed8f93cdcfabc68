const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const UNNAMED = 'alertControllerWithTitle:@""';
const NAMED =
  'alertControllerWithTitle:(frame.securityOrigin.host.length > 0 ? frame.securityOrigin.host : @"A web page")';
/** For what a page says, asks, and wants to have typed. */
const DIALOGS = 3;

/**
 * Puts the host above the dialogs of web pages on iPhones. The package leaves them without a name, over any screen:
 * a page could ask for the recovery phrase as if it were the wallet. Android names the page itself.
 */
module.exports = config =>
  withDangerousMod(config, [
    'ios',
    ios => {
      const folder = path.dirname(require.resolve('react-native-webview/package.json'));
      const file = path.join(folder, 'apple/RNCWebViewImpl.m');
      const source = readFileSync(file, 'utf8').replaceAll(UNNAMED, NAMED);
      // Another version may do it otherwise.
      if (source.split(NAMED).length - 1 !== DIALOGS) {
        throw new Error(`The dialogs of web pages have no names: look for them in ${file}`);
      }
      writeFileSync(file, source);
      return ios;
    },
  ]);
