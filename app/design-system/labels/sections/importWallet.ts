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
};
