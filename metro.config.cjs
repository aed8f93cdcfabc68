const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { requireBuildKeys } = require('./app/core/config/requireBuildKeys.cjs');

requireBuildKeys(process.env);

const config = getDefaultConfig(__dirname);

// Modules run when they are first used, not when the bundle loads: half the start-up time.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// The tests and the benchmark bundle pages of their own with the wallet's code.
const page = process.env.KESTREL_PAGE;
if (page) {
  config.resolver.resolveRequest = (context, name, platform) =>
    /app\/core\/entry(\.ts)?$/.test(name)
      ? { type: 'sourceFile', filePath: path.resolve(__dirname, page) }
      : context.resolveRequest(context, name, platform);
}

module.exports = config;
