/**
 * Holds the texts for creating a wallet, either by email and social account or by seed phrase.
 * emailNotAvailableYet explains why the first way can't be used, and features lists three benefits
 * as title and description.
 */
export const register = {
  title: 'Create new wallet',
  withEmail: 'Create with Email & Social',
  emailNotAvailableYet: 'Email and social sign-in are not available yet.',
  withSeedPhrase: 'Create with Seed Phrase',
  features: {
    login: {
      title: 'Seamless login',
      description: 'Quick access with email or social accounts.',
    },
    security: {
      title: 'Cutting-edge security',
      description: 'Your data stays safe with top-tier protection.',
    },
    recovery: {
      title: 'Easy recovery',
      description: 'Regain access anytime with your recovery password.',
    },
  },
};
