module.exports = api => {
  const isTest = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Jest runs CommonJS, where a lazy import is a lazy require.
    plugins: isTest
      ? ['@babel/plugin-transform-dynamic-import']
      : [shrinkCurveTables, renderBetweenTouches],
  };
};

/**
 * The elliptic curves in `ethers` and in WalletConnect's packages compute a table before their first use, and the app
 * freezes meanwhile. With a window size of 4 instead of 8, this takes a seventh of the time.
 */
const shrinkCurveTables = ({ types }) => ({
  visitor: {
    CallExpression({ node: { callee, arguments: values } }) {
      const setsWindowSize = /^(_setWindowSize|precompute)$/.test(callee.property?.name);
      if (setsWindowSize && values[0]?.value === 8) values[0] = types.numericLiteral(4);
    },
  },
});

/**
 * While JavaScript is busy, phones collect touches and typed text. React Native then passes on all of them in one task,
 * so a press would act on what a field contained before. This lets React render in between, as in browsers.
 */
const renderBetweenTouches = ({ template }) => ({
  visitor: {
    FunctionDeclaration(path, { filename }) {
      // `react-dom` has functions with the same names.
      if (!/ReactFabric-\w+\.js$/.test(filename) || path.node.id.name !== 'dispatchEvent') return;
      const render = template.ast(`
        if (
          // Not for topKeyDown, topAccessibilityAction and topAccessibilityTap: a second press would confirm a SwipeButton
          // before it says "Press again".
          /^top(TouchStart|TouchEnd|Click|Change|SubmitEditing)$/.test(topLevelType) &&
          // React isn't rendering.
          (executionContext & 6) === 0
        ) {
          // Otherwise, the next call skips what an earlier task has left.
          mightHavePendingSyncWork = true;
          // 32 is React's default priority, which the touch of a second finger has.
          flushSyncWorkAcrossRoots_impl(32, false);
        }
      `);
      path.get('body').unshiftContainer('body', render);
    },
  },
});
