import { extractAddressFromRpcRequest } from './pageMessages';

test.each([
  ['eth_sendTransaction', [{ from: '0xA' }], '0xA'],
  ['eth_sendTransaction', [{}], undefined],
  ['eth_sendTransaction', undefined, undefined],
  ['eth_signTypedData_v4', ['0xA', '{}'], '0xA'],
  ['personal_sign', ['0x00', '0xA'], '0xA'],
  ['personal_sign', ['0x00'], undefined],
  ['eth_accounts', ['0xA'], null],
])('%s with %j names the account %p', (method, params, address) => {
  expect(extractAddressFromRpcRequest({ method, params })).toBe(address);
});
