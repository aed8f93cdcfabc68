const withPackageCode = require('./withPackageCode.cjs');

/**
 * Removes a setting from the cipher package that Android's build tools have dropped in version 9: they stop at a
 * setting that they don't know. The setting only repeated the default.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-quick-crypto',
  file: 'android/build.gradle',
  from: 'renderScript = false',
  to: '// No renderScript here.',
  times: 1,
  fault: "Android's build tools may stop at a setting of the cipher package",
});
