const withPackageCode = require('./withPackageCode.cjs');

/**
 * Shows the host above the dialogs of web pages on iPhones. Otherwise these dialogs have no title and cover any screen:
 * a page could ask for the recovery phrase as if it were the wallet. Android names the page by itself.
 */
module.exports = withPackageCode({
  platform: 'ios',
  name: 'react-native-webview',
  file: 'apple/RNCWebViewImpl.m',
  from: 'alertControllerWithTitle:@""',
  to: 'alertControllerWithTitle:(frame.securityOrigin.host.length > 0 ? frame.securityOrigin.host : @"A web page")',
  // For `alert`, `confirm` and `prompt`.
  times: 3,
  fault: 'The dialogs of web pages have no title',
});
