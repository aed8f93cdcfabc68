const withPackageCode = require('./withPackageCode.cjs');

/**
 * Keeps a web page open on Android when it follows a link to an app, such as `wc:`, while the phone is busy. By default,
 * the package loads every link itself that the wallet hasn't decided on within a quarter of a second, and an error page
 * replaces the page. The wallet still handles the link when it gets the event.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewClient.java',
  from: `defaulting to allow loading.");
                            RNCWebViewModuleImpl.shouldOverrideUrlLoadingLock.removeLock(lockIdentifier);
                            return false;`,
  // Pages may open `blob:` documents that they have created.
  to: `defaulting to allow loading.");
                            RNCWebViewModuleImpl.shouldOverrideUrlLoadingLock.removeLock(lockIdentifier);
                            return !java.util.Arrays.asList("http", "https", "about", "blob", "data")
                                .contains(android.net.Uri.parse(url).getScheme());`,
  times: 1,
  fault: 'Links to apps replace web pages while an Android phone is busy',
});
