const withPackageCode = require('./withPackageCode.cjs');

/**
 * Makes web views on Android opaque. The package makes them transparent. Android then leaves out the dark background of
 * pages without colours of their own, such as plain text files, but still writes their text in white.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewWrapper.kt',
  from: 'webView.setBackgroundColor(Color.TRANSPARENT)',
  to: 'webView.setBackgroundColor(Color.WHITE)',
  times: 1,
  fault: 'Web pages are transparent',
});
