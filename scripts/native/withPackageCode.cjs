const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const read = ({ name, file }) => {
  const place = path.join(path.dirname(require.resolve(`${name}/package.json`)), file);
  return { place, source: readFileSync(place, 'utf8') };
};

const isIn = (source, { to, times }) => source.split(to).length - 1 === times;

function change(one) {
  const { place, source } = read(one);
  const changed = source.replaceAll(one.from, one.to);
  // Another version of the package may have different code.
  if (!isIn(changed, one)) throw new Error(`${one.fault}: the code to replace is not in ${place}`);
  writeFileSync(place, changed);
}

/**
 * Changes the code of packages before they are built for a platform. After a change, the file must contain `to` exactly
 * `times` times.
 */
module.exports = function withPackageCode(...changes) {
  const plugin = config =>
    changes.reduce((before, one) => {
      const mod = project => {
        change(one);
        return project;
      };
      return withDangerousMod(before, [one.platform, mod]);
    }, config);
  const listMissing = platform =>
    changes.filter(one => one.platform === platform && !isIn(read(one).source, one));
  return Object.assign(plugin, { listMissing });
};
