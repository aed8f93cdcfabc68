/*
 * Feeds a faked server answer through the endpoint: a cap of -3 fails the digits-only pattern and
 * a cap of 0 the nonzero one, so `medium` remains.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { gasApi } from './gasApi';

test('a speed with an invalid fee is left out', async () => {
  const fees = { max_fee_per_gas: '30', max_priority_fee_per_gas: '1' };
  const [low, high] = ['-3', '0'].map(max_fee_per_gas => ({ ...fees, max_fee_per_gas }));
  const answer = { type: null, low, medium: fees, high };
  const request = gasApi.endpoints.getGasSuggestion.initiate('kestrel');
  expect(await readAnswer(request, answer)).toEqual({ medium: fees });
});
