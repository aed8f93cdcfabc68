const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Keeps other apps out of the wallet's task. Up to Android 10, an app with the same task affinity, which by default is
 * the wallet's package name, can show its own screen when the user taps the wallet's icon. It could ask for the
 * recovery phrase there.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    activity.$['android:taskAffinity'] = '';
    return project;
  });
