const withPackageCode = require('./withPackageCode.cjs');

/**
 * Takes a setting out of the cipher package that Android's build tools have dropped in version 9. It only says
 * what holds anyway, and they stop at a setting that they don't know.
 */
module.exports = withPackageCode({
  platform: 'android',
  name: 'react-native-quick-crypto',
  file: 'android/build.gradle',
  from: 'renderScript = false',
  to: '// No renderScript here.',
  times: 1,
  fault: "Android's build tools may stop at the cipher package",
});
