/*
 * Checks that `toTexts` picks the description by the kind of set-up and, for an import, by the
 * number of addresses.
 */
import { type SetupCompletedParams, toTexts } from './SetupCompletedParams';

const ADDRESS = '0x90f79bf6eb2c4f870365e785982e1f101e93b906';

// Equal addresses count twice, as only the list's length matters; a missing list gives the plural.
test.each<[string, SetupCompletedParams, string]>([
  ['one account', { type: 'importSeed', addresses: [ADDRESS] }, 'Your wallet has been imported.'],
  [
    'two accounts',
    { type: 'importPrivateKey', addresses: [ADDRESS, ADDRESS] },
    'Your wallets have been imported.',
  ],
  [
    'an imported phrase without a choice of accounts',
    { type: 'importSeed' },
    'Your wallets have been imported.',
  ],
  ['a new wallet', { type: 'createSeed' }, 'You can now fully enjoy your wallet.'],
])('the completion screen has the text for %s', (_what, params, description) => {
  expect(toTexts(params).description).toBe(description);
});
