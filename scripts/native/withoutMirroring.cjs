const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const SUPPORT = 'android:supportsRtl';

/**
 * Keeps Android from mirroring the app, which is in English only, for those who read from right to left: the PIN's
 * keys would change places, and amounts run into their coins' names. iPhones ask which languages an app has.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.$[SUPPORT] = 'false';
    // A package whose manifest says otherwise would stop the build.
    const replaced = application.$['tools:replace']?.split(',') ?? [];
    application.$['tools:replace'] = [...new Set([...replaced, SUPPORT])].join(',');
    return project;
  });
