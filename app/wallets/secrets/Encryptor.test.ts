import { credentials } from 'app/platform/credentials';
import { walletModule } from '../walletModule';
import { BaseKeychainStore, KeychainUtils } from './BaseKeychainStore';
import { Encryptor, walletCrypto } from './Encryptor';
import { biometricPasswordStore } from './pinStores';
import { readPrivateKey } from './readSecrets';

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

test('the wallets of an earlier install still open, also with biometrics', async () => {
  // As phones hold them. If this fails, an update would lock people out of their wallets.
  await credentials.set('wallet-password', {
    account: 'wallet-password',
    text: String.raw`{"masterSecret":"{\"rounds\":210000,\"salt\":\"9d1a2ed0dcf9579fae3fada78b67d3fc\",\"envelope\":\"{\\\"cipher\\\":\\\"pGVDCR3JGPLaG7ZMY2yyVYl7P16DvhwRJeWF9iLufSC5YjZYeQbtQrlJWJy6W9CfL9xqZgqq41iCdIoiHVOiMkSdbhU+TkpLZCvJJs84IHQ=\\\",\\\"iv\\\":\\\"c25911e18b4fab16e69f4a1064e0e326\\\",\\\"salt\\\":\\\"UfrIyhTC4gCyl1p+MYxlRg==\\\"}\",\"isDrawn\":false}"}`,
  });
  await credentials.set('wallet-account', {
    account: 'wallet-account',
    text: String.raw`{"private_key":"{\"walletId\":\"private_key\",\"type\":\"private_key\",\"accounts\":[{\"index\":0,\"address\":\"0x19e7e376e7c213b7e7e7e46cc70a5dd086daff2a\",\"type\":\"private_key\",\"walletId\":\"private_key\",\"hdPath\":\"\"}],\"keys\":{\"0x19e7e376e7c213b7e7e7e46cc70a5dd086daff2a\":{\"cipher\":\"E2Ls4K9m9jjnmPDM+H81lZA27iWklKxoEcaCCHb0dKl6hqqoR9/73lmVr6DfAvZK3vTPYiV01j/vR0Oo8nW0OxHfs4iUkKjPtZoensy1k2g=\",\"iv\":\"19c1d59f805a7c9ff4a792046c5a006e\"}}}"}`,
  });
  await credentials.set('wallet-biometric', {
    account: 'wallet-biometric-password',
    text: '123456',
  });

  await walletModule.unlock('123456');
  const address = '0x19e7e376e7c213b7e7e7e46cc70a5dd086daff2a';
  await expect(readPrivateKey(address)).resolves.toBe(`0x${'1'.repeat(64)}`);
  await expect(biometricPasswordStore.get()).resolves.toBe('123456');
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
