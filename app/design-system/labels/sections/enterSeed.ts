export const enterSeed = {
  title: 'Enter your phrase',
  description: 'Kestrel Wallet supports 12, 15, 18, 21 & 24-word phrase',
  buttonImport: 'Import',
};
