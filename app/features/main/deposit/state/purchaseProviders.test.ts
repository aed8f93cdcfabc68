/*
 * Checks in which currency a purchase starts while the location service answers, fails or hangs.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { findLocalFiat } from './purchaseProviders';

const sandbox = provideSandbox();

test.each([
  ['in the currency of the country', { json: { currency_code: 'EUR' } }, 'eur'],
  ['in dollars if the location service fails', { status: 503 }, 'usd'],
  ["in dollars if the location service doesn't respond", { hold: true as const }, 'usd'],
])('a purchase starts %s', async (_where, fault, code) => {
  await openTestStore();
  // Only the location gets a fault. The held answer makes `findLocalFiat` wait out its limit of
  // 5,000 ms.
  await sandbox.addFault('/manager/wallet-manager/v2/public/location', fault);
  expect(await findLocalFiat()).toBe(code);
});
