const withPackageCode = require('./withPackageCode.cjs');

/**
 * Has Android draw the dark ground of pages that leave it to the browser and write on it in white, such as plain
 * texts. It draws none in a web view that can be seen through, as the package makes each.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewWrapper.kt',
  from: 'webView.setBackgroundColor(Color.TRANSPARENT)',
  to: 'webView.setBackgroundColor(Color.WHITE)',
  times: 1,
  fault: 'Web pages can be seen through',
});
