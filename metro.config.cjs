const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { requireBuildKeys } = require('./app/core/config/requireBuildKeys.cjs');
const { requirePackageCode } = require('./scripts/native/requirePackageCode.cjs');

requireBuildKeys(process.env);

// With this command, Gradle and Xcode make the bundle of a release.
if (process.argv.includes('export:embed')) {
  requirePackageCode(process.argv[process.argv.indexOf('--platform') + 1]);
}

const config = getDefaultConfig(__dirname);

// Modules run when they are first used, not when the bundle loads. This halves the start-up time.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// These packages have one version for `import` and one for `require`. The bundle gets only the first: two copies of a
// store library start slowly, and don't recognise each other's objects.
const SINGLE_COPY = /^(immer|@reduxjs\/toolkit|redux-saga|@redux-saga)(\/|$)/;

const RECOVER_ADDRESS = path.resolve(__dirname, 'app/connections/walletConnect/recoverAddress.ts');
const SAFE_JSON = path.resolve(__dirname, 'app/connections/walletConnect/safeJson.ts');

// The tests and the benchmark bundle pages of their own with the wallet's code.
const page = process.env.KESTREL_PAGE;

config.resolver.resolveRequest = (context, name, platform) => {
  if (page && /app\/shell\/entry(\.ts)?$/.test(name)) {
    return { type: 'sourceFile', filePath: path.resolve(__dirname, page) };
  }
  // The camera package's QR decoder, which it would download from a public server. The wallet uses its own.
  if (name === 'barcode-detector') return { type: 'empty' };
  if (name === '@walletconnect/safe-json') return { type: 'sourceFile', filePath: SAFE_JSON };
  if (name === 'viem' && context.originModulePath.includes('@walletconnect')) {
    return { type: 'sourceFile', filePath: RECOVER_ADDRESS };
  }
  const request = SINGLE_COPY.test(name) ? { ...context, isESMImport: true } : context;
  return context.resolveRequest(request, name, platform);
};

module.exports = config;
