const { withAppBuildGradle } = require('expo/config-plugins');

const alwaysBundle = `
tasks.matching { it.name.startsWith('createBundle') }.configureEach { it.outputs.upToDateWhen { false } }
`;

/**
 * Has Gradle make the bundle of each release anew. It looks at the wallet's own code only: after a change of keys or
 * packages it would pack the last bundle again, and nobody would look whether the packages are as they should be.
 */
module.exports = config =>
  withAppBuildGradle(config, gradle => {
    const { modResults } = gradle;
    if (!modResults.contents.includes(alwaysBundle)) modResults.contents += alwaysBundle;
    return gradle;
  });
