import { WalletType } from 'kits/wallet/WalletType';
import { nameWallet } from './toRecords';

test.each([
  ['without other wallets', [], 'Wallet 1'],
  ['after a gap', ['Wallet 1', 'Wallet 3', 'My wallet'], 'Wallet 4'],
  ['after a number with zeros', ['Wallet 03'], 'Wallet 4'],
  ['beside names that only look similar', ['wallet 5', 'Wallet 5 ', 'Wallet x'], 'Wallet 1'],
])('a new phrase gets the next number: %s', (_why, taken, name) => {
  expect(nameWallet(WalletType.SEED_PHRASE, taken)).toBe(name);
});
