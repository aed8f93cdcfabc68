const { mkdirSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

/** All places for an app's data. Excluding "root" alone would not exclude the others. */
const PLACES = [
  ...['root', 'file', 'database', 'sharedpref', 'external'],
  ...['device_root', 'device_file', 'device_database', 'device_sharedpref'],
];

const exclusions = PLACES.map(place => `    <exclude domain="${place}" path="." />`).join('\n');

const rules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${exclusions}
  </cloud-backup>
  <device-transfer>
${exclusions}
  </device-transfer>
</data-extraction-rules>
`;

/**
 * Keeps the app's data on its Android phone. Since Android 12, a transfer to a new phone ignores `allowBackup: false`,
 * and would copy the list of wallets without their keys.
 */
module.exports = function withoutTransfer(config) {
  const withRules = withDangerousMod(config, [
    'android',
    project => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      writeFileSync(path.join(folder, 'data_extraction_rules.xml'), rules);
      return project;
    },
  ]);
  return withAndroidManifest(withRules, project => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.$['android:dataExtractionRules'] = '@xml/data_extraction_rules';
    return project;
  });
};
