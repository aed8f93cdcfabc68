module.exports = api => {
  const isTest = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Jest runs CommonJS, where a lazy import is a lazy require.
    plugins: isTest ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
