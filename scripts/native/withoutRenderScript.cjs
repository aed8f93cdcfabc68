const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * Takes a setting out of the cipher package that Android's build tools have dropped in version 9. It only says
 * what holds anyway, and they stop at a setting that they don't know.
 */
module.exports = config =>
  withDangerousMod(config, [
    'android',
    android => {
      const folder = path.dirname(require.resolve('react-native-quick-crypto/package.json'));
      const file = path.join(folder, 'android/build.gradle');
      const source = readFileSync(file, 'utf8');
      writeFileSync(file, source.replace(/^ *renderScript = false\n/m, ''));
      return android;
    },
  ]);
