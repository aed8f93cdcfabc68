const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const SUPPORT = 'android:supportsRtl';

/**
 * Keeps Android from mirroring the app for users of right-to-left languages: the PIN's keys would change places, and
 * amounts would run into the coins' names. The app is in English only. iPhones check by themselves which languages an
 * app has.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.$[SUPPORT] = 'false';
    // Otherwise a package with another value in its manifest would stop the build.
    const replaced = application.$['tools:replace']?.split(',') ?? [];
    application.$['tools:replace'] = [...new Set([...replaced, SUPPORT])].join(',');
    return project;
  });
