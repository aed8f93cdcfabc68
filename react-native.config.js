import { hasFirebaseFiles } from './scripts/native/firebaseFiles.cjs';

const leftOut = { platforms: { android: null, ios: null } };

/** Leaves native packages out of the phone apps that don't use them. */
export default {
  dependencies: {
    // Backups lie in Google Drive on Android, and in iCloud on iPhones.
    '@react-native-google-signin/google-signin': { platforms: { ios: null } },
    'react-native-cloud-storage': { platforms: { android: null } },
    ...(!hasFirebaseFiles && {
      '@react-native-firebase/app': leftOut,
      '@react-native-firebase/messaging': leftOut,
    }),
  },
};
