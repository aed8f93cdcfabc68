const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Keeps other apps out of the wallet's task. Up to Android 10 one that claims the same affinity, which by default is
 * the wallet's name, has its own page shown to those who tap the wallet's icon: it could ask for a phrase there.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    activity.$['android:taskAffinity'] = '';
    return project;
  });
