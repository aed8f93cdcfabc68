const withPackageCode = require('./withPackageCode.cjs');

/**
 * Puts the host above the dialogs of web pages on iPhones. The package leaves them without a name, over any screen:
 * a page could ask for the recovery phrase as if it were the wallet. Android names the page itself.
 */
module.exports = withPackageCode({
  platform: 'ios',
  name: 'react-native-webview',
  file: 'apple/RNCWebViewImpl.m',
  from: 'alertControllerWithTitle:@""',
  to: 'alertControllerWithTitle:(frame.securityOrigin.host.length > 0 ? frame.securityOrigin.host : @"A web page")',
  // For what a page says, asks, and wants to have typed.
  times: 3,
  fault: 'The dialogs of web pages have no names',
});
