/*
 * Checks which sign-in messages findForeignSignIn reports, and with which host, when
 * garden.example asks. A second test covers an asker whose address is only claimed.
 */
import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import { findForeignSignIn } from './foreignSites';

const toSignIn = (domain: string) =>
  `${domain} wants you to sign in with your Ethereum account:\n${ALICE}\n\nNonce: ab-cd`;
const BANK = { host: 'bank.example', isElsewhere: true };

test.each([
  ['another site', toSignIn('bank.example'), BANK],
  ['another site, in capitals and with a port', toSignIn('HTTPS://Bank.example:8443'), BANK],
  [
    'another site, after a scheme that looks like the requesting site',
    toSignIn('garden.example,://bank.example'),
    BANK,
  ],
  [
    'another site, with the requesting site as the user name',
    toSignIn('garden.example@bank.example'),
    BANK,
  ],
  [
    'a subdomain of the requesting site',
    toSignIn('my.garden.example'),
    { ...BANK, host: 'my.garden.example' },
  ],
  ['an invalid host', toSignIn('a|b'), { ...BANK, host: '“a|b”' }],
  ['the requesting site', toSignIn('garden.example'), undefined],
  ['the requesting site at another port', toSignIn('www.garden.example:8443'), undefined],
  ['no site, but quotes such a message', `Hello! ${toSignIn('bank.example')}`, undefined],
])('a message that signs in to %s', (_what, message, found) => {
  expect(findForeignSignIn(message, { url: 'https://garden.example/login' })).toEqual(found);
});

test('if the requesting site is only claimed, the message may sign in to it or to another one', () => {
  // A claimed address is treated as no address, so even the same host is reported, with
  // isElsewhere false.
  const asker = { url: 'https://bank.example', isClaimed: true };
  const found = { ...BANK, isElsewhere: false };
  expect(findForeignSignIn(toSignIn('bank.example'), asker)).toEqual(found);
});
