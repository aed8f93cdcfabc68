const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const CHANGES = ['navigation', 'touchscreen', 'fontScale', 'fontWeightAdjustment'];

/**
 * Keeps Android from recreating the wallet's window when a keyboard is connected or removed, or when the user changes
 * the size or weight of the font: typed text would be lost. The wallet's own font size is fixed.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults);
    const known = activity.$['android:configChanges']?.split('|') ?? [];
    activity.$['android:configChanges'] = [...new Set([...known, ...CHANGES])].join('|');
    return project;
  });
