const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/** Changes a package before it is built for a platform. `to` must stand in its file `times` times then. */
module.exports = function withPackageCode(
  config,
  platform,
  { name, file, from, to, times, fault },
) {
  const change = project => {
    const folder = path.dirname(require.resolve(`${name}/package.json`));
    const place = path.join(folder, file);
    const source = readFileSync(place, 'utf8').replaceAll(from, to);
    // Another version may do it otherwise.
    if (source.split(to).length - 1 !== times) throw new Error(`${fault}: look into ${place}`);
    writeFileSync(place, source);
    return project;
  };
  return withDangerousMod(config, [platform, change]);
};
