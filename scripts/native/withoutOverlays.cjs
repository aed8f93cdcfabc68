const { AndroidConfig } = require('expo/config-plugins');
const withActivityCode = require('./withActivityCode.cjs');

const hideOverlays = `    if (android.os.Build.VERSION.SDK_INT >= android.os.Build.VERSION_CODES.S) {
      window.setHideOverlayWindows(true)
    }`;

// At most one toast in five seconds: the toast itself covers the wallet, too, so a touch below it would show the next
// one.
const dropTouches = `  private var toldAt = -5000L

  override fun dispatchTouchEvent(event: android.view.MotionEvent): Boolean {
    val isCovered = (event.flags and android.view.MotionEvent.FLAG_WINDOW_IS_OBSCURED) != 0
    if (!isCovered) return super.dispatchTouchEvent(event)
    val now = android.os.SystemClock.elapsedRealtime()
    if (now - toldAt >= 5000) {
      toldAt = now
      val reason = "Another app lies over Kestrel Wallet. Close it to go on."
      android.widget.Toast.makeText(this, reason, android.widget.Toast.LENGTH_LONG).show()
    }
    return true
  }
`;

/**
 * Protects against tapjacking, where another Android app covers a prompt with something harmless that lets touches
 * through. From Android 12 on, such overlays are hidden while the wallet is shown. Before that, touches through them
 * are ignored.
 */
module.exports = function withoutOverlays(config) {
  const permission = 'android.permission.HIDE_OVERLAY_WINDOWS';
  return withActivityCode(
    AndroidConfig.Permissions.withPermissions(config, [permission]),
    'overlays',
    {
      start: hideOverlays,
      members: dropTouches,
    },
  );
};
