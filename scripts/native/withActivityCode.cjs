const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const START = /override fun onCreate\(savedInstanceState/;

/**
 * Adds Kotlin code to the Android app's activity: `start` runs first when it starts, `members` are added to its class.
 */
module.exports = function withActivityCode(config, name, { start, members }) {
  return withMainActivity(config, activity => {
    const add = (tag, newSrc, offset) => {
      const { contents } = CodeGenerator.mergeContents({
        src: activity.modResults.contents,
        tag: `${name}-${tag}`,
        anchor: START,
        offset,
        newSrc,
        comment: '//',
      });
      activity.modResults.contents = contents;
    };
    if (start) add('start', start, 1);
    add('members', members, 0);
    return activity;
  });
};
