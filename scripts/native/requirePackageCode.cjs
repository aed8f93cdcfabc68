const path = require('node:path');
const { expo } = require('../../app.json');

const FOLDER = './scripts/native/';

/** Stops a build for phones if `npm ci` has undone the prebuild's changes to packages. */
function requirePackageCode(platform) {
  const names = expo.plugins.filter(plugin => plugin.startsWith?.(FOLDER));
  for (const name of names) {
    const plugin = require(path.join(__dirname, path.basename(name)));
    const [missing] = plugin.listMissing?.(platform) ?? [];
    if (missing) throw new Error(`${missing.fault}: run \`npx expo prebuild\` again`);
  }
}

module.exports = { requirePackageCode };
