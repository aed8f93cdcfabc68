import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import { findForeignSignIn } from './foreignSites';

const toSignIn = (domain: string) =>
  `${domain} wants you to sign in with your Ethereum account:\n${ALICE}\n\nNonce: ab-cd`;
const BANK = { host: 'bank.example', isElsewhere: true };

test.each([
  ['another site', toSignIn('bank.example'), BANK],
  ['its address in another form', toSignIn('HTTPS://Bank.example:8443'), BANK],
  ['it by a scheme that only looks like a site', toSignIn('garden.example,://bank.example'), BANK],
  ['one behind the name of the site that asks', toSignIn('garden.example@bank.example'), BANK],
  ['a part of the site', toSignIn('my.garden.example'), { ...BANK, host: 'my.garden.example' }],
  ['what is no site', toSignIn('a|b'), { ...BANK, host: '“a|b”' }],
  ['the site itself', toSignIn('garden.example'), undefined],
  ['the same by another port', toSignIn('www.garden.example:8443'), undefined],
  ['no site, but speaks of one', `Hello! ${toSignIn('bank.example')}`, undefined],
])('a message that signs in to %s', (_what, message, found) => {
  expect(findForeignSignIn(message, { url: 'https://garden.example/login' })).toEqual(found);
});

test('if the requesting site is only claimed, the message may sign in to it or to another one', () => {
  const asker = { url: 'https://bank.example', isClaimed: true };
  const found = { ...BANK, isElsewhere: false };
  expect(findForeignSignIn(toSignIn('bank.example'), asker)).toEqual(found);
});
