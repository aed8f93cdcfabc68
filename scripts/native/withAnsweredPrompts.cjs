const withPackageCode = require('./withPackageCode.cjs');

const prompt = {
  platform: 'android',
  name: 'react-native-keychain',
  file: 'android/src/main/java/com/oblador/keychain/resultHandler/ResultHandlerInteractiveBiometric.kt',
  times: 1,
  fault: 'The lock screen stops working if an Android phone cannot show the fingerprint prompt',
};

const cancelIfLeft = {
  ...prompt,
  from: `val prompt = BiometricPrompt(activity, executor, this)
    prompt.authenticate(this.promptInfo)`,
  to: `val prompt = BiometricPrompt(activity, executor, this)
    if (activity.supportFragmentManager.isStateSaved) {
      onAuthenticationError(BiometricPrompt.ERROR_CANCELED, "The app is in the background")
    } else {
      prompt.authenticate(this.promptInfo)
    }`,
};

const waitForAnswer = {
  ...prompt,
  from: 'condition.await() // Wait for signal',
  // The answer may come before the waiting begins.
  to: 'while (decryptionResult == null && encryptionResult == null && error == null) condition.await()',
};

/**
 * Cancels the prompt for biometrics or the passcode if the user leaves the wallet just before it appears. Android then
 * shows no prompt and reports nothing. By default, the package would wait forever, and block all credentials until the
 * app is closed.
 */
module.exports = withPackageCode(cancelIfLeft, waitForAnswer);
