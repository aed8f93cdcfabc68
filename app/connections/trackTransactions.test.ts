/*
 * Checks which answers to a site's request lead to an analytics event, and what that event
 * contains.
 */
import { trackingManager } from 'app/core/tracking/trackingManager';
import { trackJsonRpcResponse } from './trackTransactions';

const failed = { code: -32000, message: 'insufficient funds' };

// A rejection by the user (4001) and methods other than sending a transaction cause no event.
test.each([
  ['eth_sendTransaction', { result: '0xhash' }, 'Successfully', { tx_hash: '0xhash' }],
  ['eth_sendTransaction', { error: failed }, 'Failed', {}],
  ['eth_sendTransaction', { error: { ...failed, code: 4001 } }, undefined, {}],
  ['personal_sign', { result: '0xsignature' }, undefined, {}],
])('%s answered with %j is tracked as %s', (method, answer, content, details) => {
  // The spy outlives a row, so the calls of the row before must be cleared.
  const tell = jest.spyOn(trackingManager, 'sendEvent').mockReset();
  trackJsonRpcResponse(method, answer, 'falcon.example');
  const action_properties = { source: 'falcon.example', ...details };
  // The first two arguments, the action type and category, are left out of the comparison.
  expect(tell.mock.calls.map(([, , ...rest]) => rest)).toEqual(
    content ? [[content, { action_properties }]] : [],
  );
});
