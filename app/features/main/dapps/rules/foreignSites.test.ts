import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import { findForeignSignIn, namesForeignSite } from './foreignSites';

const toSignIn = (domain: string) =>
  `${domain} wants you to sign in with your Ethereum account:\n${ALICE}\n\nNonce: ab-cd`;
const BANK = { host: 'bank.example', isElsewhere: true };

test.each([
  ['another site', toSignIn('bank.example'), BANK],
  ['its address in another form', toSignIn('HTTPS://Bank.example:8443'), BANK],
  ['it by a scheme that only looks like a site', toSignIn('garden.example,://bank.example'), BANK],
  [
    'it with a letter that nobody sees',
    `0x${Buffer.from(`${toSignIn('bank.example')}\u0001`).toString('hex')}`,
    BANK,
  ],
  ['one behind the name of the site that asks', toSignIn('garden.example@bank.example'), BANK],
  ['a part of the site', toSignIn('my.garden.example'), { ...BANK, host: 'my.garden.example' }],
  ['what is no site', toSignIn('a|b'), { ...BANK, host: '“a|b”' }],
  ['the site itself', toSignIn('garden.example'), undefined],
  ['the same by another port', toSignIn('www.garden.example:8443'), undefined],
  ['no site, but speaks of one', `Hello! ${toSignIn('bank.example')}`, undefined],
])('a message that signs in to %s', (_what, message, found) => {
  expect(findForeignSignIn(message, { url: 'https://garden.example/login' })).toEqual(found);
});

test('where nobody vouches for the asker, it may be the same site or not', () => {
  const asker = { url: 'https://bank.example', isClaimed: true };
  const found = { ...BANK, isElsewhere: false };
  expect(findForeignSignIn(toSignIn('bank.example'), asker)).toEqual(found);
});

const toFullSignIn = (uri: string) =>
  `garden.example wants you to sign in with your Ethereum account:\n${ALICE}\n\nI accept https://law.example.\n\nURI: ${uri}\nVersion: 1\nChain ID: 2020\nNonce: abcd1234\nIssued At: 2026-01-01T00:00:00Z`;

test.each<[string, message: string, isForeign: boolean, url?: string]>([
  ['a sign-in to the site itself', toFullSignIn('https://garden.example'), false],
  ['a sign-in with another address', toFullSignIn('https://bank.example'), true],
  ['another site’s own words', 'Welcome to bank.example!\n\nNonce: 1234', true],
  ['another site’s terms', 'Sign in and accept our terms: https://bank.example/terms.', true],
  [
    'the site’s own words',
    'Welcome to Garden v1.2. Terms: https://www.Garden.example/terms.',
    false,
  ],
  ['a page of the site', 'I agree to https://garden.example/docs/terms.html.', false],
  ['the site in Chinese', '欢迎访问garden.example。', false],
  ['the site in Korean', 'garden.example에 로그인', false],
  ['another site in Chinese', '欢迎访问bank.example。', true],
  ['the names of accounts', 'Link alice.eth to bob.kel', false],
  ['two sentences without a blank', 'This costs no gas.Nonce: 1234', false],
  [
    'the terms of the whole site',
    'Terms: https://garden.example/terms',
    false,
    'https://app.garden.example',
  ],
  ['a site with a longer name', 'Welcome to my-garden.example!', true],
  ['no site', 'Hello... I own 2.5 KEL, e.g. for tea.\nNonce: 1.a-b', false],
])('a message with %s', (_what, message, isForeign, url = 'https://garden.example/login') => {
  expect(namesForeignSite(message, { url })).toBe(isForeign);
});

test('where nobody vouches for the asker, each site may be another', () => {
  const asker = { url: 'https://garden.example', isClaimed: true };
  expect(namesForeignSite('Welcome to garden.example!', asker)).toBe(true);
  expect(namesForeignSite('欢迎访问花园.中国', asker)).toBe(true);
});
