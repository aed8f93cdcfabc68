import { isRestrictedSite } from './knownSites';

test.each([
  ['itself', 'https://forbidden.example/a', true],
  ['with "www."', 'https://www.forbidden.example/', true],
  ['in capitals', 'https://FORBIDDEN.example/', true],
  ['with a dot at the end, which leads to the same server', 'https://forbidden.example./', true],
  ['at another port', 'https://forbidden.example:8443/', true],
  ['at a host below it', 'https://a.www.forbidden.example./', true],
  ['another site whose name ends alike', 'https://unforbidden.example/', false],
  ['another site that has its name before the host', 'https://forbidden.example@a.example/', false],
  ['another site whose host begins alike', 'https://forbidden.example.a.example/', false],
])('finds restricted sites by their host: %s', (_how, url, isRestricted) => {
  expect(isRestrictedSite(url, ['forbidden.example'])).toBe(isRestricted);
});
