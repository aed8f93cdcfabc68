const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const START = /override fun onCreate\(savedInstanceState/;

const forgetOld = `    val isReturn = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isReturn) intent = android.content.Intent(this, javaClass)`;

const takeNew = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * Has an Android phone follow each link once. An app that it had ended gets the link that once started it
 * again, such as a payment that is long made; and one that comes while the app starts would be lost.
 */
module.exports = function withFreshLinks(config) {
  return withMainActivity(config, activity => {
    const add = (tag, newSrc, offset) => {
      const { contents } = CodeGenerator.mergeContents({
        ...{ src: activity.modResults.contents, anchor: START, comment: '//' },
        ...{ tag, newSrc, offset },
      });
      activity.modResults.contents = contents;
    };
    add('forget-old-links', forgetOld, 1);
    add('take-new-links', takeNew, 0);
    return activity;
  });
};
