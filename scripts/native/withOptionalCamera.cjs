const { withAndroidManifest } = require('expo/config-plugins');

const FEATURES = ['android.hardware.camera', 'android.hardware.camera.autofocus'];

/**
 * Lets phones without such a camera have the wallet. For the store, who asks for the permission can't do without
 * either, unless the app says otherwise.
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
