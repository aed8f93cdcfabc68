const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const START = /override fun onCreate\(savedInstanceState/;

/** Adds Kotlin to the Android app's activity: what runs first when it starts, and members of its own. */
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
