const withPackageCode = require('./withPackageCode.cjs');

/**
 * Runs the wallet's script on Android before a web page's own scripts. By default, the package runs it only after the
 * page has begun. Sites then look for the wallet too early, and say that none is installed. Older web views support only
 * the package's way, so it stays.
 *
 * Android keeps each such script as long as the web view exists. So `injectedJavaScriptBeforeContentLoaded` mustn't
 * change.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewManagerImpl.kt',
  from: `view.injectedJSBeforeContentLoaded = value
    }`,
  // Android also runs such scripts in frames, which mustn't find the wallet.
  to: `view.injectedJSBeforeContentLoaded = value
        if (value != null && WebViewFeature.isFeatureSupported(WebViewFeature.DOCUMENT_START_SCRIPT)) {
            val script = "if (window === window.top) {\\n" + value + "\\n}"
            androidx.webkit.WebViewCompat.addDocumentStartJavaScript(view, script, setOf("*"))
        }
    }`,
  times: 1,
  fault: 'Web pages on Android look for the wallet before it is there',
});
