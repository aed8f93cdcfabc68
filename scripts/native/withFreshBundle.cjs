const { withAppBuildGradle } = require('expo/config-plugins');

const alwaysBundle = `
tasks.matching { it.name.startsWith('createBundle') }.configureEach { it.outputs.upToDateWhen { false } }
`;

/**
 * Makes Gradle create a new bundle for each release. Gradle notices changes of the wallet's own code only: after a
 * change of keys or packages it would ship the old bundle, and `requirePackageCode.cjs` would not run.
 */
module.exports = config =>
  withAppBuildGradle(config, gradle => {
    const { modResults } = gradle;
    if (!modResults.contents.includes(alwaysBundle)) modResults.contents += alwaysBundle;
    return gradle;
  });
