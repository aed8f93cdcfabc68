import { runInNewContext } from 'node:vm';
import { ALICE } from '../../../../../sandbox/chains/worldMap.ts';
import {
  extractAddressFromRpcRequest,
  toPostScript,
  type WalletEventMessage,
} from './pageMessages';

test.each([
  ['eth_sendTransaction', [{ from: '0xA' }], '0xA'],
  ['eth_sendTransaction', [{}], undefined],
  ['eth_sendTransaction', undefined, undefined],
  ['eth_signTypedData_v4', ['0xA', '{}'], '0xA'],
  ['personal_sign', ['0x00', '0xA'], '0xA'],
  ['personal_sign', ['0x00'], undefined],
  ['personal_sign', [ALICE, '0x00'], ALICE],
  ['eth_accounts', ['0xA'], null],
])('%s with %j names the account %p', (method, params, address) => {
  expect(extractAddressFromRpcRequest({ method, params })).toBe(address);
});

test("a message for one site doesn't reach the site that has replaced it", () => {
  const message: WalletEventMessage = {
    isWalletEvent: true,
    type: 'walletAccountsChanged',
    data: ['0xA'],
  };
  const script = toPostScript(message, 'https://a.example');
  const hearing = ['https://b.example', 'https://a.example'].map(origin => {
    const postMessage = jest.fn();
    runInNewContext(script, { location: { origin }, window: { postMessage } });
    return postMessage.mock.calls.length;
  });
  expect(hearing).toEqual([0, 1]);
});
