import { readAnswer } from 'app/shell/store/openTestStore';
import { settingsApi } from './settingsApi';

const { getCommon, getRestrictedDApps } = settingsApi.endpoints;

test('a setting that makes no sense costs only itself', async () => {
  const terms = { id: 'terms', url: 'https://terms.example' };
  const answer = { coinbase_pay_enabled: 'yes', urls: [{ id: 'a', url: 'b' }, terms] };
  expect(await readAnswer(getCommon.initiate(), answer)).toEqual({ urls: [terms] });
});

test('a restricted site that is no address costs only itself', async () => {
  const answer = { data: ['https://a.example/x', 'no url', 7, 'https://b.example:1'] };
  const log = jest.spyOn(Log, 'error');
  expect(await readAnswer(getRestrictedDApps.initiate(), answer)).toEqual([
    'a.example',
    'b.example',
  ]);
  expect(log).toHaveBeenCalledTimes(2);
});
