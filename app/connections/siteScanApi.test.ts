import { readAnswer } from 'app/shell/store/openTestStore';
import { siteScanApi } from './siteScanApi';

test.each([
  [0, 'internal'],
  [13, 'threat'],
  [5, undefined],
])('a site of level %i is trusted as %s', async (domain_level, trustedLevel) => {
  const request = siteScanApi.endpoints.siteScan.initiate({ url: 'https://dapp.example' });
  expect(await readAnswer(request, { data: { domain_level } })).toEqual({
    useInAppBrowser: false,
    trustedLevel,
    metadata: { isMalicious: false },
  });
});
