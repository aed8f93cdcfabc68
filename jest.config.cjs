const NODE_MODULES_IN_SOURCE =
  '/node_modules/(?!(react-native|@react-native|expo|@expo|@react-navigation|@shopify|@gorhom|@noble|@scure|@wagmi|redux-persist|immer|react-redux)[^/]*/|(@react-native|@expo|@react-navigation|@shopify|@gorhom|@noble|@scure|@wagmi)/)';

module.exports = {
  preset: 'jest-expo',
  // Animations have a version for Node.js, beside the phones' one.
  resolver: 'react-native-reanimated/jest/resolver.js',
  testMatch: ['<rootDir>/{app,kits,sandbox,scripts}/**/*.test.{ts,tsx}'],
  setupFiles: ['react-native-gesture-handler/jestSetup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.ts'],
  modulePathIgnorePatterns: ['<rootDir>/build/'],
  moduleNameMapper: {
    // The phones' modules don't exist in Node.js; the browser's version falls back to memory.
    '^app/platform/([^/]+)$': [
      '<rootDir>/app/platform/$1/index.ts',
      '<rootDir>/app/platform/$1/index.tsx',
    ],
    // What the gesture package lacks in its own setup for tests.
    '^\\./installUIRuntimeBindings$':
      'react-native-gesture-handler/src/handlers/gestures/installUIRuntimeBindings.web.ts',
    // As in the bundles.
    '^@walletconnect/safe-json$': '<rootDir>/app/connections/walletConnect/safeJson.ts',
    '^(app|kits)/(.*)$': '<rootDir>/$1/$2',
  },
  transformIgnorePatterns: [NODE_MODULES_IN_SOURCE],
  // Only a test that hangs gets there, also on a slow or busy machine.
  testTimeout: 120_000,
  // What a test has left behind, such as a connection or an import that comes late, is no failure.
  forceExit: true,
};
