const withActivityCode = require('./withActivityCode.cjs');

const forgetOld = `    val isReturn = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isReturn) intent = android.content.Intent(this, javaClass)`;

const takeNew = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * Has an Android phone follow each link once. An app that it had ended gets the link that once started it
 * again, such as a payment that is long made; and one that comes while the app starts would be lost.
 */
module.exports = config =>
  withActivityCode(config, 'fresh-links', { start: forgetOld, members: takeNew });
