const { withPlugins, withPodfileProperties } = require('expo/config-plugins');
const { firebaseFiles, hasFirebaseFiles } = require('./firebaseFiles.cjs');

/** Prepares the native projects for push messages. */
module.exports = function withPushMessages(config) {
  if (!hasFirebaseFiles) return config;
  const withFiles = {
    ...config,
    android: { ...config.android, googleServicesFile: firebaseFiles.android },
    ios: { ...config.ios, googleServicesFile: firebaseFiles.ios },
  };
  const withFirebase = withPlugins(withFiles, [
    '@react-native-firebase/app',
    '@react-native-firebase/messaging',
  ]);
  // Firebase's libraries for iPhones can only be linked this way.
  return withPodfileProperties(withFirebase, podfile => {
    podfile.modResults['ios.useFrameworks'] = 'dynamic';
    return podfile;
  });
};
