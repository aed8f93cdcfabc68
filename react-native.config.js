import { hasFirebaseFiles } from './scripts/native/firebaseFiles.cjs';

const leftOut = { platforms: { android: null, ios: null } };

/** What the native apps are built with. */
export default {
  dependencies: hasFirebaseFiles
    ? {}
    : { '@react-native-firebase/app': leftOut, '@react-native-firebase/messaging': leftOut },
};
