/*
 * Feeds malformed server answers to the version endpoints and checks that each is read as a
 * harmless default: no forced update, no banner, or a banner with just its valid parts.
 */
import { readAnswer } from '../store/testing/openTestStore';
import { versionsApi } from './versionsApi';

const { getVersionStatus, getLatestFeatureBanner } = versionsApi.endpoints;
const iphone = { platform: 'mobile_ios' } as const;

test.each([null, 'text', {}, { data: null }, { data: { update_mandatory: 'yes' } }])(
  'the response %j doesn’t force an update',
  async answer => {
    const request = getVersionStatus.initiate({ ...iphone, version: 'v1.0.0' });
    // The platform is the default for a missing `system`, not an echo of the request.
    expect(await readAnswer(request, answer)).toEqual({
      id: '',
      version: '',
      platform: 'mobile_ios',
      updateMandatory: false,
    });
  },
);

test.each([[{}], [{ result: null }], [{ result: { item: {} } }]])(
  '%j holds no banner',
  async answer => {
    expect(await readAnswer(getLatestFeatureBanner.initiate(iphone), answer)).toBeUndefined();
  },
);

test('a banner with invalid fields shows the valid ones', async () => {
  const item = { title: null, description: 5, feature_headlines: [null, { title: 'New' }] };
  // The `null` headline is dropped as a whole, while the other one stays and gets an empty
  // description.
  const request = getLatestFeatureBanner.initiate(iphone);
  expect(await readAnswer(request, { result: { item } })).toMatchObject({
    title: '',
    description: '',
    featureHeadlines: [{ title: 'New', description: '' }],
  });
});
