const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const ACTIVITY = 'expo.modules.webbrowser.BrowserProxyActivity';

const activity = {
  $: {
    'android:name': ACTIVITY,
    'android:documentLaunchMode': 'always',
    // Android ignores `documentLaunchMode` with any other launch mode, such as the package's.
    'android:launchMode': 'standard',
    'tools:replace': 'android:launchMode',
  },
};

/**
 * Makes Android open each page of the system's browser anew. By default, if the user has left an earlier page without
 * closing it, that page comes back instead of the new one, such as a sign-in.
 */
module.exports = config =>
  withAndroidManifest(config, project => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    const others = (application.activity ?? []).filter(({ $ }) => $['android:name'] !== ACTIVITY);
    application.activity = [...others, activity];
    return project;
  });
