const withActivityCode = require('./withActivityCode.cjs');

const dontListen = `  override fun registerScreenCaptureCallback(
    executor: java.util.concurrent.Executor,
    callback: android.app.Activity.ScreenCaptureCallback
  ) = Unit
`;

/**
 * Keeps Android from saying "Kestrel Wallet detected this screenshot" under each one. The package that keeps secrets
 * out of pictures listens for them in any case, and nobody here wants to hear of them.
 */
module.exports = config => withActivityCode(config, 'quiet-screenshots', { members: dontListen });
