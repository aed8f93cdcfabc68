const developmentKeys = require('./developmentKeys.json');

/**
 * Stops a staging or production build that lacks a key which the app reads. Only test builds fall
 * back to the sandbox.
 */
function requireBuildKeys(environment) {
  if ((environment.EXPO_PUBLIC_ENV ?? 'test') === 'test') return;
  const missing = Object.keys(developmentKeys).filter(
    key => environment[`EXPO_PUBLIC_${key}`] === undefined,
  );
  if (missing.length > 0) {
    throw new Error(`Missing build keys: ${missing.map(key => `EXPO_PUBLIC_${key}`).join(', ')}`);
  }
}

module.exports = { requireBuildKeys };
