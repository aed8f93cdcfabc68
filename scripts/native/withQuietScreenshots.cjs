const withActivityCode = require('./withActivityCode.cjs');

const dontListen = `  override fun registerScreenCaptureCallback(
    executor: java.util.concurrent.Executor,
    callback: android.app.Activity.ScreenCaptureCallback
  ) = Unit
`;

/**
 * Keeps Android from showing "Kestrel Wallet detected this screenshot" below each screenshot. The package that hides
 * secrets from screenshots always registers for them, but the wallet doesn't use that.
 */
module.exports = config => withActivityCode(config, 'quiet-screenshots', { members: dontListen });
