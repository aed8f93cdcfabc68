const { withGradleProperties } = require('expo/config-plugins');

const key = 'AsyncStorage_db_size_in_MB';

/** Lets an Android phone remember more than 6 MB in all. What doesn't fit would be lost with the next start. */
module.exports = config =>
  withGradleProperties(config, project => {
    const others = project.modResults.filter(line => line.type !== 'property' || line.key !== key);
    project.modResults = [...others, { type: 'property', key, value: '50' }];
    return project;
  });
