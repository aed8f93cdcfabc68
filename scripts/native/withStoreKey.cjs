const { withAppBuildGradle } = require('expo/config-plugins');

const WITH_DEBUG_KEY = /(\n {8}release \{[^}]*?)signingConfig signingConfigs\.debug\n/;

const withKeyFromOutside = `if (System.getenv('KESTREL_KEYSTORE')) {
                signingConfig signingConfigs.create('store') {
                    storeFile file(System.getenv('KESTREL_KEYSTORE'))
                    storePassword System.getenv('KESTREL_KEYSTORE_PASSWORD')
                    keyAlias System.getenv('KESTREL_KEY_ALIAS')
                    keyPassword System.getenv('KESTREL_KEY_PASSWORD')
                }
            }
`;

/**
 * Signs Android releases with a key from the keystore file `KESTREL_KEYSTORE`. Without it they stay unsigned, and no
 * phone or store accepts them. By default they would get the debug key, which is public.
 */
module.exports = config =>
  withAppBuildGradle(config, gradle => {
    const { contents } = gradle.modResults;
    if (contents.includes(withKeyFromOutside)) return gradle;
    if (!WITH_DEBUG_KEY.test(contents)) {
      throw new Error('The line that signs Android releases was not found in app/build.gradle');
    }
    gradle.modResults.contents = contents.replace(
      WITH_DEBUG_KEY,
      (_all, before) => before + withKeyFromOutside,
    );
    return gradle;
  });
