/*
 * Passes four URLs to the search tracking and expects a single event, from the last one.
 */
import { SEARCH_URL } from 'app/core/config/buildConfig';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { browserTracking } from './browserTracking';

test('searches are tracked with their encoded text, and other URLs not at all', () => {
  const send = jest.spyOn(trackingManager, 'sendEvent').mockReturnValue(undefined);
  for (const url of [
    'no address',
    `${SEARCH_URL}/search?q=`,
    'https://a.example/search?q=b',
    `${SEARCH_URL}/search?q=two%20words&page=2/`,
  ]) {
    browserTracking.accessSiteGoogleSearch(url);
  }
  // The final slash is gone, while `%20` and the `page` parameter remain as they were in the URL.
  const details = { action_properties: { query_string: 'two%20words&page=2' } };
  expect(send.mock.calls).toEqual([['Access', 'site', 'Google Search', details]]);
});
