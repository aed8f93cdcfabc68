const developmentKeys = require('./developmentKeys.json');

const ENVIRONMENTS = ['test', 'staging', 'production'];

/**
 * Stops a build for an unknown environment, which the app would trust like a test build. Also stops a staging or
 * production build that lacks a key which the app reads. Only test builds fall back to the sandbox.
 */
function requireBuildKeys(environment) {
  const name = environment.EXPO_PUBLIC_ENV ?? 'test';
  if (!ENVIRONMENTS.includes(name)) throw new Error(`Unknown environment: ${name}`);
  if (name === 'test') return;
  const missing = Object.keys(developmentKeys).filter(
    key => environment[`EXPO_PUBLIC_${key}`] === undefined,
  );
  if (missing.length > 0) {
    throw new Error(`Missing build keys: ${missing.map(key => `EXPO_PUBLIC_${key}`).join(', ')}`);
  }
}

module.exports = { requireBuildKeys };
