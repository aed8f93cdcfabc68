/*
 * Feeds a raw answer through the endpoint's parsing: the `javascript:` address breaks the rule for
 * http and https, so `twitter` disappears while `discord` comes through unchanged.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { externalAuthApi } from './externalAuthApi';

test("a provider whose sign-in page isn't a web URL is dropped, and the others stay", async () => {
  const discord = { authorize_url: 'https://d.example', client_id: 'd', scopes: [] };
  const twitter = { ...discord, authorize_url: 'javascript:alert(1)' };
  const request = externalAuthApi.endpoints.getExternalAuthConfig.initiate();
  expect(await readAnswer(request, { twitter, discord })).toEqual({ discord });
});
