/*
 * Checks which spellings of a host, and which of its subdomains, count as a restricted site, and
 * that hosts which merely look similar don't.
 */
import { isRestrictedSite } from './knownSites';

test.each([
  ['the same host', 'https://forbidden.example/a', true],
  ['the host with "www."', 'https://www.forbidden.example/', true],
  ['the host in capitals', 'https://FORBIDDEN.example/', true],
  [
    'the host with a trailing dot, which leads to the same server',
    'https://forbidden.example./',
    true,
  ],
  ['the host at another port', 'https://forbidden.example:8443/', true],
  ['a subdomain', 'https://a.www.forbidden.example./', true],
  ['not a host that only ends alike', 'https://unforbidden.example/', false],
  ['not a URL with that host as the user name', 'https://forbidden.example@a.example/', false],
  ['not a host that only begins alike', 'https://forbidden.example.a.example/', false],
])('finds restricted sites by their host: %s', (_how, url, isRestricted) => {
  // The list holds just the bare host, so each match above comes from how the URL's host is read
  // and split into parent domains.
  expect(isRestrictedSite(url, ['forbidden.example'])).toBe(isRestricted);
});
