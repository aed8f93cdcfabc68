/*
 * Checks that a build stops if its environment is unknown or a key is missing, and that the list
 * of required keys matches what `buildConfig` exports.
 */
import * as buildConfig from './buildConfig';
import developmentKeys from './developmentKeys.json';
import { requireBuildKeys } from './requireBuildKeys.cjs';

/**
 * Built from the key file, so a key that is added there is covered too.
 */
const complete = Object.fromEntries(
  Object.keys(developmentKeys).map(key => [`EXPO_PUBLIC_${key}`, 'https://wallet.example']),
);

test('a production build without a key that the app reads fails, and names the key', () => {
  const { EXPO_PUBLIC_MPC_API_URL: _, ...incomplete } = complete;
  expect(() => requireBuildKeys({ ...incomplete, EXPO_PUBLIC_ENV: 'production' })).toThrow(
    'Missing build keys: EXPO_PUBLIC_MPC_API_URL',
  );
  requireBuildKeys({ ...complete, EXPO_PUBLIC_ENV: 'production' });
  // Without a name, the environment counts as `test`, which needs no keys.
  requireBuildKeys({});
});

test.each(['prod', 'Production', ''])('a build for the unknown environment "%s" fails', name => {
  expect(() => requireBuildKeys({ ...complete, EXPO_PUBLIC_ENV: name })).toThrow(
    `Unknown environment: ${name}`,
  );
});

test('every key that a build must supply is one that the app reads', () => {
  // `buildConfig` may export more than the keys, such as `DEVICE_MANAGER_PUBLIC_URL`.
  expect(Object.keys(buildConfig)).toEqual(expect.arrayContaining(Object.keys(developmentKeys)));
});
