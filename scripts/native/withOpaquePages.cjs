const withPackageCode = require('./withPackageCode.cjs');

const page = {
  name: 'react-native-webview',
  times: 1,
  fault: 'Web pages are transparent',
};

const onAndroid = {
  ...page,
  platform: 'android',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewWrapper.kt',
  from: 'webView.setBackgroundColor(Color.TRANSPARENT)',
  to: 'webView.setBackgroundColor(Color.WHITE)',
};

const onIPhones = {
  ...page,
  platform: 'ios',
  file: 'apple/RNCWebViewImpl.m',
  from: '[self setBackgroundColor: _savedBackgroundColor];',
  to: '[self setBackgroundColor: _savedBackgroundColor ?: UIColor.whiteColor];',
};

/**
 * Makes web views opaque. The package makes them transparent. Phones then leave out the dark background of pages without
 * colours of their own, such as plain text files, but still write their text in white.
 */
module.exports = withPackageCode(onAndroid, onIPhones);
