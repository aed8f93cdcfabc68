const { withGradleProperties } = require('expo/config-plugins');

const key = 'AsyncStorage_db_size_in_MB';

/**
 * Raises the limit of the key-value store on Android, which is 6 MB by default. Data above the limit would be lost at
 * the next start.
 */
module.exports = config =>
  withGradleProperties(config, project => {
    const others = project.modResults.filter(line => line.type !== 'property' || line.key !== key);
    project.modResults = [...others, { type: 'property', key, value: '50' }];
    return project;
  });
