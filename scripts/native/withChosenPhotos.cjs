const withPackageCode = require('./withPackageCode.cjs');

/**
 * Lets the user choose a file on Android if a web page asks for a new photo, but the wallet may not use the camera. By
 * default, the package then opens nothing.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewModuleImpl.java',
  from: 'if (isCaptureEnabled) {',
  to: 'if (isCaptureEnabled && photoIntent != null) {',
  times: 1,
  fault: 'Fields for photos in web pages do nothing on Android',
});
