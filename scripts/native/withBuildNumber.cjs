/** The highest number that Google Play accepts. */
const HIGHEST = 2_100_000_000;

/**
 * Sets the build number of both phone apps to `KESTREL_BUILD_NUMBER`. Stores accept only a higher number than the last.
 */
module.exports = function withBuildNumber(config) {
  const text = process.env.KESTREL_BUILD_NUMBER;
  if (!text) return config;
  if (!/^[1-9]\d*$/.test(text) || Number(text) > HIGHEST) {
    throw new Error(
      `KESTREL_BUILD_NUMBER must be a whole number from 1 to ${HIGHEST}, but is ${text}`,
    );
  }
  return {
    ...config,
    ios: { ...config.ios, buildNumber: text },
    android: { ...config.android, versionCode: Number(text) },
  };
};
