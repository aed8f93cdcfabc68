/*
 * Encrypts flags with Node's crypto module and reads them back with the app's code, so two
 * separate implementations have to agree. The first table checks how single flags are read, the
 * second that unreadable input leads to the defaults.
 */
import { createCipheriv, createHash } from 'node:crypto';
import { DEFAULT_DECODED_CONFIG } from './commonConfig';
import { decodeEncryptedApp } from './decodeEncryptedApp';

const SUFFIX = '-kestrel-sandbox-flags';

/** Encrypts flags as the server does. */
function encipher(text: string, passphrase = `client-ios-1-2-3${SUFFIX}`): string {
  // The default passphrase is what the app derives from `Client/iOS/1.2.3`: slashes and dots
  // become hyphens, and the letters become lower case.
  const key = createHash('sha256').update(passphrase).digest();
  // A constant vector gives the same text on each run. It goes in front of the data, where the app
  // reads its first 16 bytes.
  const vector = Buffer.alloc(16, 7);
  const cipher = createCipheriv('aes-256-cfb', key, vector);
  return Buffer.concat([vector, cipher.update(text, 'utf8'), cipher.final()]).toString('base64');
}

test.each([
  ['a missing flag takes its default', { hide_all_spotlight: true }, { hide_all_spotlight: true }],
  ['a flag that is null stays null', { disabled_tabs: null }, { disabled_tabs: null }],
  ['a flag of the wrong type counts as missing', { disabled_tabs: 'Browser' }, {}],
  ['unknown flags are dropped', { other: 1, disabled_tabs: ['é'] }, { disabled_tabs: ['é'] }],
])('%s', async (_why, sent, read) => {
  const flags = await decodeEncryptedApp(
    encipher(JSON.stringify(sent)),
    'Client/iOS/1.2.3',
    SUFFIX,
  );
  expect(flags).toEqual({ ...DEFAULT_DECODED_CONFIG, ...read });
});

test.each([
  ['without data', undefined, SUFFIX],
  ['with less data than an initialization vector', Buffer.alloc(9).toString('base64'), SUFFIX],
  ['with text that is not base64', '%%%', SUFFIX],
  ['with a wrong key', encipher('{"hide_all_spotlight":true}', 'another'), SUFFIX],
  ['in a build without a key', encipher('{"hide_all_spotlight":true}', 'client-ios-1-2-3'), ''],
])('the default flags apply %s', async (_why, data, suffix) => {
  // `toBe` asks for the default object itself. Flags that were parsed would be a new object, even
  // with equal values.
  expect(await decodeEncryptedApp(data, 'Client/iOS/1.2.3', suffix)).toBe(DEFAULT_DECODED_CONFIG);
});
