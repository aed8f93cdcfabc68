import { BaseKeychainStore, KeychainUtils } from './BaseKeychainStore';
import { Encryptor, walletCrypto } from './Encryptor';

test('an envelope opens with its password only, and no two are alike', async () => {
  const encryptor = new Encryptor({ password: '123456' });
  const envelopes = await Promise.all([encryptor.encrypt('wörds'), encryptor.encrypt('wörds')]);
  expect(envelopes[0]).not.toBe(envelopes[1]);
  expect(Object.keys(JSON.parse(envelopes[0]))).toEqual(['cipher', 'iv', 'salt']);
  await expect(encryptor.clone().decrypt(envelopes[1])).resolves.toBe('wörds');
  const other = await new Encryptor({ password: '654321' }).decrypt(envelopes[0]).catch(String);
  expect(other).not.toBe('wörds');
});

test('an envelope of an earlier install still opens', async () => {
  // Made with OpenSSL: PBKDF2 over the text of the salt, SHA-512, 5000 rounds, AES-256-CBC.
  const envelope = JSON.stringify({
    cipher: 'RjNgo/WCwOEOf/YKTOd3Yg==',
    iv: '000102030405060708090a0b0c0d0e0f',
    salt: 'AAECAwQFBgcICQoLDA0ODw==',
  });
  await expect(new Encryptor({ password: 'old password' }).decrypt(envelope)).resolves.toBe(
    'the vault',
  );
});

test('the key derivation gives as many bytes as it is asked for', async () => {
  const seed = await walletCrypto.pbkdf2('phrase', 'mnemonic', 2048, 64, 'sha512');
  expect(seed).toHaveLength(64);
});

test('overlapping changes of one entry are all kept', async () => {
  const store = new BaseKeychainStore('test-entry', { service: 'test-entry' });
  await Promise.all(['a', 'b', 'c'].map(key => store.set(key, key.toUpperCase())));
  await Promise.all([store.clear('b'), store.set('d', 'D')]);
  await expect(store.readData()).resolves.toEqual({ a: 'A', c: 'C', d: 'D' });
  await store.clearAll();
  await expect(store.getKeys()).resolves.toEqual([]);
});

test('an entry with another account name reads as undefined', async () => {
  await KeychainUtils.save('one', 'text', { service: 'shared' });
  await expect(KeychainUtils.load('other', { service: 'shared' })).resolves.toBeUndefined();
  await expect(KeychainUtils.load('one', { service: 'shared' })).resolves.toBe('text');
});
