const withActivityCode = require('./withActivityCode.cjs');

const forgetOld = `    val isReturn = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isReturn) intent = android.content.Intent(this, javaClass)`;

const takeNew = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * Makes the Android app open each link exactly once. When Android restarts an app that it had ended, it passes the old
 * link again, such as a payment request that was paid long ago. And a link that arrives while the app starts would be
 * lost.
 */
module.exports = config =>
  withActivityCode(config, 'fresh-links', { start: forgetOld, members: takeNew });
