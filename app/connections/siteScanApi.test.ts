/*
 * Checks how a scan's answer becomes a trust level, and which URL is sent to be scanned.
 */
import { openTestStore, readAnswer } from 'app/shell/store/testing/openTestStore';
import { scanWithTDS, siteScanApi } from './siteScanApi';

// Level 5 has no entry in `LEVELS`, so it gives `undefined`. The fields that the answer lacks
// count as `false`.
test.each([
  [0, 'internal'],
  [13, 'threat'],
  [5, undefined],
])('a site of domain level %i gets the trust level %s', async (domain_level, trustedLevel) => {
  const request = siteScanApi.endpoints.siteScan.initiate({ url: 'https://dapp.example' });
  expect(await readAnswer(request, { data: { domain_level } })).toEqual({
    useInAppBrowser: false,
    trustedLevel,
    metadata: { isMalicious: false },
  });
});

// Only a host that ends in a dot is rewritten. Other URLs, and texts that aren't URLs, are sent
// unchanged.
test.each([
  ['https://drainer.example.:8443/a?b', 'https://drainer.example:8443/a?b'],
  ['https://dapp.example', 'https://dapp.example'],
  ['no address.', 'no address.'],
])('the scan of %s asks for %s', async (url, site) => {
  await openTestStore();
  // The failure does no harm: `scanWithTDS` logs it and returns `undefined`, and only the
  // request's body matters here.
  const ask = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('Offline'));
  await scanWithTDS(url);
  const [request] = ask.mock.lastCall ?? [];
  expect(await (request as Request).json()).toEqual({ url: site });
});
