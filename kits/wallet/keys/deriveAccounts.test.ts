/*
 * Compares `deriveAccounts`, which computes the last derivation step itself, with the complete
 * path derivation of ethers.
 */
import { HDNodeWallet } from 'ethers';
import { nodeCrypto } from '../testing/NodeEncryptor';
import { deriveAccounts } from './deriveAccounts';

const PHRASE = 'legal winner thank year wave sausage worth useful legal winner thank yellow';

test('derives the same accounts as ethers', async () => {
  // The private key of account 23 begins with zeros, which must be kept.
  const indexes = [0, 1, 23, 2 ** 31 - 1];
  // The largest index here, 2 ** 31 - 1, is the last one that isn't hardened: 7fffffff fills all
  // eight hex digits, while 0 needs padding.
  const accounts = await deriveAccounts(nodeCrypto, PHRASE, indexes);
  expect(accounts).toEqual(
    indexes.map(index => {
      const hdPath = `m/44'/60'/0'/0/${index}`;
      const { address, privateKey } = HDNodeWallet.fromPhrase(PHRASE, '', hdPath);
      return { index, address: address.toLowerCase(), privateKey, hdPath };
    }),
  );
});
