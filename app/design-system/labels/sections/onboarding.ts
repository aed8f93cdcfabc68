/**
 * Holds the English texts for a user's way into the app: introduction, creating or adding a
 * wallet, moving the wallets of an older install, typing a secret, choosing addresses, securing
 * the app and the closing screen. They are plain constants without logic, so whatever shows them
 * picks the key and fills numbered slots such as {0}. Strings with \n bring their own line breaks.
 * The values have the type string, so the compiler reports a renamed key that is still in use, but
 * not a slot lost from a text.
 */
export const generalIntroduction = {
  welcome: {
    title: 'Welcome to Kestrel Wallet',
    description: 'Forged for gaming, trading, earning, and collecting.',
  },
  signIn: {
    title: 'Email & Social Login',
    description: 'Access your wallet in seconds. Create a recovery phrase any time.',
  },
  chains: {
    title: 'Explore More Chains',
    description: 'Switch between Ethereum, Base, Polygon, BSC, and Arbitrum.',
  },
  ecosystem: {
    title: 'Discover Kestrel Ecosystem',
    description: 'Find the best Web3 games and dApps through the Discovery feature.',
  },
};

/**
 * The text in terms has two slots, and their order matters. With termsOfService as {0} and
 * privacyPolicy as {1} it ends in "agree to Kestrel’s Terms of Service and consent to its Privacy
 * Policy"; swapped, each name would stand beside the wrong verb. Keeping the names apart from the
 * sentence lets them be shown differently, for example as links.
 */
export const welcome = {
  title: 'Kestrel Wallet',
  description: 'Get started by creating a new wallet or importing one.',
  create: 'Create new wallet',
  addExisting: 'Add existing wallet',
  terms: 'By continuing, you agree to Kestrel’s {0} and consent to its {1}',
  termsOfService: 'Terms of Service',
  privacyPolicy: 'Privacy Policy',
  signInOver: 'This sign-in expired. Please start again.',
};

/** For users who still have the wallets of an older install. */
export const exploreNewWallet = {
  title: 'Explore the elevated\nKestrel Wallet',
  description:
    'The brand-new Kestrel experience is now in your hands. Explore an unchained experience with multi-chain support and seamless integration within the Kestrel Ecosystem.',
};

/**
 * The failures here differ in what the user can do. wrongPin asks for the PIN again, notMoved says
 * that the move itself didn't happen, and unreadable is for a partial result: with 2 in its slot
 * it starts "2 of your wallets couldn’t be read". The message in leave quotes the button “Delete
 * Wallet” in Settings, which is security.deleteWallet in settings.ts, so renaming that button
 * means changing this text too.
 */
export const legacyUnlock = {
  title: 'Enter PIN code',
  description: 'Enter PIN code to verify your identity',
  wrongPin: "PIN code don't match. Try again",
  notMoved: 'Wallets not moved. Try again',
  useBiometrics: 'Use biometrics',
  biometricsFailed: { title: 'Something went wrong', message: 'Please try again later' },
  unreadable: {
    title: "Some wallets couldn't be moved",
    message:
      '{0} of your wallets couldn’t be read. Add what is missing with its recovery phrase or private key.',
  },
  leave: {
    button: "Can't open your wallets?",
    title: 'Go on without your wallets?',
    message:
      'You’ll need their recovery phrase or private keys to use them here. Without those, keep this app installed, or they’ll be lost. To try again, use “Delete Wallet” in Settings. It removes any newer wallets.',
    agree: 'Yes, go on without',
  },
};

/**
 * An export of the same name is in register.ts, where it also has emailNotAvailableYet. The import
 * path decides which one a screen gets, and an edit here doesn't reach the other.
 */
export const register = {
  title: 'Create new wallet',
  withEmail: 'Create with Email & Social',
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

/**
 * The entries under methods have the same keys and texts as those of the login export in login.ts,
 * but the objects are separate. notAvailableYet exists only there, so code that needs it can't use
 * this one.
 */
export const login = {
  title: 'Add existing wallet',
  description: 'Select a method to add your wallet.',
  methods: {
    email: { title: 'Continue with Email', description: 'Using Email or Social account' },
    cloudBackup: {
      title: 'Restore from Cloud Backup',
      description: 'Using cloud backup to access wallet',
    },
    seedOrPrivateKey: { title: 'Import wallet', description: 'Using seed phrase or private key' },
    watchAddress: {
      title: 'Watch an address',
      description: 'Track a view-only wallet’s activity',
    },
  },
};

/**
 * segments, description and inputPlaceHolder share the keys seedPhrase and privateKey, so the
 * chosen segment can select the matching text in all three. A further segment needs its key in
 * each of them. The slot in seedsReachLimit takes the limit: 3 gives "You’ve reached the 3 seed
 * phrase limit".
 */
export const importWallet = {
  title: 'Import wallet',
  segments: { seedPhrase: 'Seed phrase', privateKey: 'Private key' },
  description: {
    seedPhrase: 'This is the series of words you received when you created your previous wallet.',
    privateKey: 'A private key is a string of letters and numbers used to access one wallet.',
  },
  inputPlaceHolder: {
    seedPhrase: 'Enter your seed phrase, separating each word with a space.',
    privateKey: 'Enter your private key',
  },
  pasteButton: 'Paste',
  continueButton: 'Continue',
  seedsReachLimit: {
    title: 'Limit reached!',
    description:
      'You’ve reached the {0} seed phrase limit. Back one up and remove it to import a new one.',
  },
};

/** Errors in a typed phrase or private key. */
export const secretFaults = {
  unknownWord: 'Word {0} isn’t in any English seed phrase. Check its spelling.',
  similarWord: 'Word {0} isn’t in any English seed phrase. Did you mean “{1}”?',
  wordCount: 'A seed phrase has 12, 15, 18, 21 or 24 words, not {0}.',
  wordOrder: 'These words don’t form a seed phrase. Check each word and their order.',
  keyForm: 'A private key has 64 characters: digits and the letters a to f.',
  isPrivateKey: 'This is a private key, not a seed phrase.',
  isSeedPhrase: 'This is a seed phrase, not a private key.',
};

/**
 * The lengths named here are the ones that secretFaults.wordCount lists: 12, 15, 18, 21 and 24,
 * the lengths that BIP-39 defines. If the accepted lengths change, both texts have to follow.
 */
export const enterSeed = {
  title: 'Enter your phrase',
  description: 'Kestrel Wallet supports 12, 15, 18, 21 & 24-word phrase',
  buttonImport: 'Import',
};

/**
 * Addresses fall into three groups: a balance, a zero balance, and a balance that couldn't be
 * loaded. The third must not be merged with the inactive ones, because an unread balance isn't
 * zero and the wallet may hold funds; incomplete says so to the user.
 */
export const discoverAddresses = {
  screenTitle: 'Wallets ready to import',
  activeWallets: {
    title: 'Active wallets',
    description: 'Wallets with balance on Kestrel Chain.',
  },
  inactiveWallets: {
    title: 'Inactive wallets',
    description: 'Wallets with zero balance on Kestrel Chain.',
  },
  unreadWallets: {
    title: 'Unknown balance',
    description: 'Wallets whose balance on Kestrel Chain couldn’t be loaded.',
  },
  incomplete: {
    title: 'Balances couldn’t be loaded',
    description: 'Wallets with unknown balance may hold funds.',
  },
  viewMore: 'View more',
  continue: 'Continue',
};

/**
 * usePin leads from the biometric texts to those under pin, where create and confirm title two
 * entries of the same code and error is for a second entry that differs from the first.
 * keepScreenLock tells the user beforehand that turning off the phone's screen lock leaves the
 * recovery phrase or password as the only way back.
 */
export const setupSecurity = {
  biometric: {
    title: 'Biometric authentication',
    description: 'Use Face ID or fingerprint for fast and secure access.',
    keepScreenLock:
      "If you ever switch off this phone's screen lock, only your recovery phrase or password will bring your wallet back.",
    enable: 'Enable biometric login',
    usePin: 'Use PIN code instead',
  },
  pin: {
    create: 'Create PIN code',
    confirm: 'Confirm PIN code',
    description: 'Use this to secure your app.',
    error: "PIN code don't match. Try again",
  },
};

/**
 * imported has two whole sentences instead of a slot for the number: one wallet takes one, two or
 * more take many. The password texts stress safekeeping because, as the description says, this
 * password can't be reset.
 */
export const setupCompleted = {
  created: {
    title: 'Welcome to Kestrel Wallet!',
    description: 'You can now fully enjoy your wallet.',
  },
  signedIn: { title: 'You’re all set!', description: 'You can now fully enjoy your wallet.' },
  imported: {
    title: 'All done! 🎊',
    one: 'Your wallet has been imported.',
    many: 'Your wallets have been imported.',
  },
  password: {
    title: 'Save recovery password?',
    description: 'This password cannot be reset. Please keep it somewhere safe.',
    share: {
      title: 'Save Recovery Password',
      message: 'Please save your recovery password to a secure location.',
      done: 'Recovery password file created',
    },
  },
  explore: 'Explore Kestrel Ecosystem',
};

/** The tour of the wallet's features. */
export const onboarding = {
  welcome: {
    title: 'Welcome to the new\nKestrel Wallet',
    description: 'Smart. Safe. Seamless. Self-custodian. Your go-to wallet for everything.',
  },
  assets: {
    title: 'Assets display enhanced',
    description:
      'Enjoy a more refined and user-friendly view of your holding Cryptos and NFT Collections.',
  },
  apps: {
    title: 'It just works !',
    description: 'Kestrel Wallet now works with every apps on Kestrel Network & Ethereum.',
  },
  ziveder: {
    title: 'Ziveder technology',
    description:
      'The social login has now been upgraded to ziveder technology. No compromise for Convenience or Security!',
  },
  multi: {
    title: 'Multichain,\nMultiphrase,\nMultiply everything!',
    description:
      'Manage up to 3 recovery phrases and 1 ziveder wallet with unlimited private keys, all with boosted performance. All your assets, secured in one place!',
  },
};
