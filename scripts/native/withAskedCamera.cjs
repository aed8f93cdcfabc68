const withPackageCode = require('./withPackageCode.cjs');

// A refused host can't ask again: endless dialogs could keep the user from closing the page.
const askFirst = `public void onPermissionRequest(PermissionRequest request) {
        final String host = request.getOrigin().getHost();
        final Activity activity = mWebView.getThemedReactContext().getCurrentActivity();
        if (!java.util.Arrays.asList(request.getResources()).contains(PermissionRequest.RESOURCE_VIDEO_CAPTURE)) {
            permit(request);
        } else if (activity == null || activity.isFinishing() || !mWebView.isShown() || refusedHosts.contains(host)) {
            request.deny();
        } else {
            new android.app.AlertDialog.Builder(activity)
                .setMessage(host + " would like to use the camera.")
                .setPositiveButton("Allow", (dialog, which) -> permit(request))
                .setNegativeButton("Don't allow", (dialog, which) -> dialog.cancel())
                .setOnCancelListener(dialog -> {
                    refusedHosts.add(host);
                    request.deny();
                })
                .show();
        }
    }

    private final List<String> refusedHosts = new ArrayList<>();

    private void permit(final PermissionRequest request) {`;

/**
 * Makes Android ask the user before a web page gets the camera, as iPhones do. Otherwise the package grants the camera
 * to every page as soon as the wallet itself may use it, such as after a scanned QR code.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-webview',
  file: 'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java',
  from: 'public void onPermissionRequest(final PermissionRequest request) {',
  to: askFirst,
  times: 1,
  fault: 'Web pages get the camera without asking the user',
});
