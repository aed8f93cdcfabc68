const { withAndroidManifest } = require('expo/config-plugins');

const FEATURES = ['android.hardware.camera', 'android.hardware.camera.autofocus'];

/**
 * Lets phones without a camera or without autofocus install the wallet. Google Play assumes that an app with the camera
 * permission needs both, unless the app says otherwise.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const { manifest } = project.modResults;
    const others = (manifest['uses-feature'] ?? []).filter(
      feature => !FEATURES.includes(feature.$['android:name']),
    );
    const optional = FEATURES.map(name => ({
      $: { 'android:name': name, 'android:required': 'false' },
    }));
    manifest['uses-feature'] = [...others, ...optional];
    return project;
  });
