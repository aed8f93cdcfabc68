/*
 * Checks which messages leadsElsewhere takes to name another site than the asker, which is
 * garden.example unless a row gives its own URL. Sign-ins that can be parsed are judged by their
 * fields, other texts word by word.
 */
import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import { leadsElsewhere } from './leadsElsewhere';

/**
 * Only the URI varies. The statement's law.example doesn't count, since just the domain and URI
 * fields are compared: the first row expects false despite it.
 */
const signIn = (uri: string) =>
  `garden.example wants you to sign in with your Ethereum account:\n${ALICE}\n\nI accept https://law.example.\n\nURI: ${uri}\nVersion: 1\nChain ID: 2020\nNonce: abcd1234\nIssued At: 2026-01-01T00:00:00Z`;

// "gas.Nonce" is split at the point because a capital and a small letter follow.
// "my-garden.example" is foreign because it doesn't end in ".garden.example".
test.each<[string, message: string, leads: boolean, url?: string]>([
  ['a sign-in to the site itself', signIn('https://garden.example'), false],
  ['a sign-in with another address', signIn('https://bank.example'), true],
  ['another site’s own words', 'Welcome to bank.example!\n\nNonce: 1234', true],
  ['another site’s terms', 'Sign in and accept our terms: https://bank.example/terms.', true],
  [
    'the site’s own words',
    'Welcome to Garden v1.2. Terms: https://www.Garden.example/terms.',
    false,
  ],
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
])('%s', (_what, message, leads, url = 'https://garden.example/login') => {
  expect(leadsElsewhere(message, { url })).toBe(leads);
});

test('where nobody vouches for the asker, each site may be another', () => {
  // With no proven host nothing counts as the asker's own, so any word shaped like a host is
  // enough.
  const asker = { url: 'https://garden.example', isClaimed: true };
  expect(leadsElsewhere('Welcome to garden.example!', asker)).toBe(true);
  expect(leadsElsewhere('欢迎访问花园.中国', asker)).toBe(true);
});
