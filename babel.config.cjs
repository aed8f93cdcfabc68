module.exports = api => {
  const isTest = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Jest runs CommonJS, where a lazy import is a lazy require.
    plugins: [isTest ? '@babel/plugin-transform-dynamic-import' : shrinkCurveTables],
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
