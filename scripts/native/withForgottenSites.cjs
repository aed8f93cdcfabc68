const withPackageCode = require('./withPackageCode.cjs');

const fault = 'Websites stay signed in after a reset';

const onAndroid = {
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/newarch/com/reactnativecommunity/webview/RNCWebViewManager.java',
  from: 'view.getWebView().clearCache(includeDiskFiles);',
  // Without `flush`, the cookies may be back if the app ends within the next half minute.
  to: `view.getWebView().clearCache(true);
      android.webkit.WebStorage.getInstance().deleteAllData();
      android.webkit.CookieManager.getInstance().removeAllCookies(null);
      android.webkit.CookieManager.getInstance().flush();`,
  times: 1,
  fault,
};

const onIPhones = {
  platform: 'ios',
  name: 'react-native-webview',
  file: 'apple/RNCWebView.mm',
  from: `- (void)clearCache:(BOOL)includeDiskFiles {
    // android only`,
  to: `- (void)clearCache:(BOOL)includeDiskFiles {
    [[WKWebsiteDataStore defaultDataStore] removeDataOfTypes:[WKWebsiteDataStore allWebsiteDataTypes]
                                               modifiedSince:[NSDate dateWithTimeIntervalSince1970:0]
                                           completionHandler:^{}];`,
  times: 1,
  fault,
};

/**
 * Makes a web view's `clearCache` delete everything that websites have stored on the phone, also cookies, for
 * `platform/siteData`. Otherwise the package keeps users signed in on Android, and does nothing on iPhones.
 */
module.exports = withPackageCode(onAndroid, onIPhones);
