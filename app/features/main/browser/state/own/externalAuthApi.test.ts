/*
 * Checks that `getExternalAuthConfig` leaves out a provider whose authorize URL isn't a web
 * address and still returns the other one from the same answer.
 */
import { readAnswer } from 'app/shell/store/openTestStore';
import { externalAuthApi } from './externalAuthApi';

test('a sign-in page that is no web address costs only its provider', async () => {
  const discord = { authorize_url: 'https://d.example', client_id: 'd', scopes: [] };
  const twitter = { ...discord, authorize_url: 'javascript:alert(1)' };
  const request = externalAuthApi.endpoints.getExternalAuthConfig.initiate();
  expect(await readAnswer(request, { twitter, discord })).toEqual({ discord });
});
