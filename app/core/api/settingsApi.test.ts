/*
 * Checks how the settings endpoints treat partly invalid answers: bad parts are left out and the
 * valid rest is kept.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { settingsApi } from './settingsApi';

const { getCommon, getRestrictedDApps } = settingsApi.endpoints;

test('only the invalid settings are dropped', async () => {
  const terms = { id: 'terms', url: 'https://terms.example' };
  // "yes" is no boolean and "b" no web URL, so only `terms` survives.
  const answer = { coinbase_pay_enabled: 'yes', urls: [{ id: 'a', url: 'b' }, terms] };
  expect(await readAnswer(getCommon.initiate(), answer)).toEqual({ urls: [terms] });
});

test("a restricted site that isn't a URL is logged and dropped, and the others stay", async () => {
  const answer = { data: ['https://a.example/x', 'no url', 7, 'https://b.example:1'] };
  const log = jest.spyOn(Log, 'error');
  expect(await readAnswer(getRestrictedDApps.initiate(), answer)).toEqual([
    'a.example',
    'b.example',
  ]);
  // One log entry each for "no url" and 7.
  expect(log).toHaveBeenCalledTimes(2);
});
