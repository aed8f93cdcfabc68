const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const CHANGES = ['navigation', 'touchscreen', 'fontScale', 'fontWeightAdjustment'];

/**
 * Keeps Android from making the wallet's window anew, with all that is typed in it lost, when a keyboard connects
 * or leaves, or its owner wants larger or bolder letters. The wallet's own have one size.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    const known = activity.$['android:configChanges']?.split('|') ?? [];
    activity.$['android:configChanges'] = [...new Set([...known, ...CHANGES])].join('|');
    return project;
  });
