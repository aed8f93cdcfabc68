const NODE_MODULES_IN_SOURCE =
  '/node_modules/(?!(react-native|@react-native|expo|@expo|@react-navigation|@shopify|@gorhom|@noble|@scure|@wagmi|redux-persist|immer|react-redux)[^/]*/|(@react-native|@expo|@react-navigation|@shopify|@gorhom|@noble|@scure|@wagmi)/)';

module.exports = {
  preset: 'jest-expo',
  // Makes tests use the animation library's version for Node.js, not the one for phones.
  resolver: 'react-native-reanimated/jest/resolver.js',
  testMatch: ['<rootDir>/{app,kits,sandbox,scripts}/**/*.test.{ts,tsx}'],
  setupFiles: ['react-native-gesture-handler/jestSetup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.ts'],
  modulePathIgnorePatterns: ['<rootDir>/build/'],
  moduleNameMapper: {
    // Phone modules don't exist in Node.js, so tests use the web versions. Without a browser, these store their data in
    // memory.
    '^app/platform/([^/]+)$': [
      '<rootDir>/app/platform/$1/index.ts',
      '<rootDir>/app/platform/$1/index.tsx',
    ],
    // The gesture package's own setup for tests doesn't cover this file.
    '^\\./installUIRuntimeBindings$':
      'react-native-gesture-handler/src/handlers/gestures/installUIRuntimeBindings.web.ts',
    // As in metro.config.cjs.
    '^@walletconnect/safe-json$': '<rootDir>/app/connections/walletConnect/safeJson.ts',
    '^(app|kits)/(.*)$': '<rootDir>/$1/$2',
  },
  transformIgnorePatterns: [NODE_MODULES_IN_SOURCE],
  // Even on a slow or busy machine, only a test that hangs takes this long.
  testTimeout: 120_000,
  // Jest exits even if a test has left something open, such as a connection or a late import.
  forceExit: true,
};
