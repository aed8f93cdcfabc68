/*
 * Types amounts on the payment screen and checks how they are shown, converted, limited by balance
 * and fee, and passed on to the preview. Each test goes through chooseRecipient or preparePayment
 * first, and then types with the real keyboard. The sandbox stands between the wallet and the
 * chains: faults change its answers, and anvil calls change balances or code on chain 2020. Such
 * changes are made before the step that reads them, and tests about renewal use a fake clock to
 * reach the wallet's next refresh without waiting.
 */
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, typeKeys } from './onScreen.ts';
import { chooseRecipient, preparePayment } from './payment.ts';
import { reach } from './reach.ts';

test.use({ device: 'none' });

test('an amount can be typed on a keyboard with a decimal comma, and is simulated exactly', async ({
  wallet,
  sandbox,
}) => {
  await chooseRecipient(wallet);
  // The comma is a decimal separator here. The expected values fit a price of 1.85 USD: 0.1234567
  // × 1.85 = 0.228394895, which is shown as 0.228395.
  await wallet.keyboard.type('0,1234567');
  await expect(wallet.getByText('0.1234567 KEL')).toBeVisible();
  await button(wallet, 'Switch unit').click();
  await expect(wallet.getByText('0.228395 USD')).toBeVisible();
  await button(wallet, 'Preview').click();
  // Searches the recorded requests for the exact amount in the coin's smallest unit: 1234567 ×
  // 10^11, which is 0.1234567 × 10^18, as hexadecimal. Converting the rounded 0.228395 USD back
  // would give about 0.12345676 instead, so this fails if switching the unit loses digits.
  const asked = async () => JSON.stringify(await sandbox.requestsSince(0));
  await expect
    .poll(asked, 'the typed amount is simulated')
    .toContain(`0x${(1234567n * 10n ** 11n).toString(16)}`);
});

test.describe('on a narrow phone', () => {
  const size = { width: 320, height: 568 };
  test.use({ viewport: size, screen: size });

  test('a long amount fits on one line with its unit, and its converted value is not cut off', async ({
    wallet,
  }) => {
    await chooseRecipient(wallet);
    await wallet.keyboard.type('12345678.9012341');
    // The height tells the number of lines, as text that wraps makes the box taller. If there is
    // no box, the value is undefined and the check fails too.
    const box = await wallet.getByText('12,345,678.9012341 KEL', { exact: true }).boundingBox();
    const lowestTwoLines = 26;
    expect(box?.height).toBeLessThan(lowestTwoLines);
    await button(wallet, 'Switch unit').click();
    const other = wallet.getByText('≈ 12,345,678.901234 KEL');
    // scrollWidth exceeds clientWidth when text is wider than its element, which is how a cut-off
    // value shows up even though its full text is in the DOM.
    expect(await other.evaluate(text => text.scrollWidth <= text.clientWidth)).toBe(true);
  });
});

test('MAX and Preview are disabled until the fee is known', async ({ wallet }) => {
  // Acts as a gate: requests that ask for the transaction count wait for it, and others pass at
  // once. After resolve() it stays open, so later requests aren't delayed.
  const fee = Promise.withResolvers<void>();
  // Installed before the payment screen opens, so that its first fee calculation is already held.
  await wallet.route('**/*', async route => {
    if (route.request().postData()?.includes('eth_getTransactionCount')) await fee.promise;
    await route.continue();
  });
  await chooseRecipient(wallet);
  await wallet.keyboard.type('1');
  await expect(button(wallet, 'MAX')).toBeDisabled();
  await expect(button(wallet, 'Preview')).toBeDisabled();
  fee.resolve();
  await button(wallet, 'MAX').click();
  // The pattern accepts only an amount just below 10,000, so the fee must have been subtracted
  // from the balance.
  await expect(wallet.getByText(/^9,999\.9\d+ KEL$/)).toBeVisible();
  await expect(button(wallet, 'Preview')).toBeEnabled();
});

test('a fee that the node fails to return is not shown as 0', async ({ wallet, sandbox }) => {
  const error = { code: -32000, message: 'busy' };
  // Only this RPC method fails on chain 2020, so the balance and the other data still load and the
  // fee alone is unknown.
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_getTransactionCount', json: { error } });
  await chooseRecipient(wallet);
  await wallet.keyboard.type('1');
  await expect(wallet.getByRole('alert')).toContainText('No response from the network.');
  // Dashes stand in for the unknown fee. A 0 would tell the user that the payment is free.
  await expect(wallet.getByText('--')).toBeVisible();
  await expect(button(wallet, 'Preview')).toBeDisabled();
});

test('a recipient that refuses small amounts can be paid a larger one', async ({
  wallet,
  sandbox,
}) => {
  const fromOneCoin = '0x670de0b6b3a76400003410600f57005b60006000fd';
  // Gives Bob's address contract code, so a payment to it runs that code and can be refused. The
  // test relies on 0.5 being refused and 2 being accepted.
  await sandbox.rpc(2020, 'anvil_setCode', BOB, fromOneCoin);
  await chooseRecipient(wallet);
  await wallet.keyboard.type('0.5');
  await expect(wallet.getByRole('alert')).toContainText(
    "This address doesn't accept this payment.",
  );
  await expect(button(wallet, 'Preview')).toBeDisabled();
  // Three presses remove "0.5" one character at a time, so the "2" typed next is the whole amount.
  await wallet.keyboard.press('Backspace');
  await wallet.keyboard.press('Backspace');
  await wallet.keyboard.press('Backspace');
  await wallet.keyboard.type('2');
  await button(wallet, 'Preview').click();
  await expect(button(wallet, 'Confirm')).toBeEnabled();
});

test('an account without native coins shows which coin the fee needs', async ({
  page,
  sandbox,
}) => {
  // Done before the wallet is loaded, so it starts with an empty balance. Alice still has her MDW
  // tokens, but the fee has to be paid in KEL.
  await sandbox.rpc(2020, 'anvil_setBalance', ALICE, '0x0');
  await page.goto('/');
  await preparePayment(page, { symbol: 'MDW' });
  await expect(button(page, 'Confirm')).toBeVisible();
  const shown = (text: string | RegExp) => page.getByText(text).filter({ visible: true });
  await expect(shown(/^0\.\d+ KEL$/)).toBeVisible();
  await expect(shown('Insufficient KEL to pay for gas fee')).toBeVisible();
});

test("typing a PIN over the amount screen doesn't change the amount", async ({ wallet }) => {
  await chooseRecipient(wallet);
  await wallet.keyboard.type('5');
  const navigation = await reach(wallet, 'navigation');
  // The callbacks do nothing, because the PIN is never completed: the test types three of six
  // digits and closes the screen.
  await navigation.evaluate(main =>
    main.navigate('PasscodeUnlock', { onUnlock() {}, onCancel() {} }),
  );
  await heading(wallet, 'Enter PIN code').waitFor();
  // Neither keypad has the focus now. The visible one must still receive the keys.
  await wallet.evaluate(() => (document.activeElement as HTMLElement | null)?.blur());
  await typeKeys(wallet, '123');
  await expect(wallet.getByLabel('PIN, 3 of 6 digits')).toBeVisible();
  await button(wallet, 'Close').click();
  // If the amount screen below had received the digits as well, it would now show 5,123 instead of
  // 5.
  await expect(wallet.getByText('5 KEL', { exact: true })).toBeVisible();
});

test('a changed balance immediately changes whether an amount can be sent', async ({
  page: wallet,
  sandbox,
}) => {
  // Converts whole coins to the smallest unit in hexadecimal, sets the balance on the chain, and
  // moves the fake clock 30 seconds on so that the wallet's next refresh becomes due.
  const putBalance = async (coins: bigint) => {
    await sandbox.rpc(2020, 'anvil_setBalance', ALICE, `0x${(coins * 10n ** 18n).toString(16)}`);
    await wallet.clock.fastForward(30_000);
  };
  // The fake clock must be installed before the page loads, so that the wallet's timers are
  // created on it.
  await wallet.clock.install();
  await wallet.goto('/');
  await chooseRecipient(wallet);
  await wallet.keyboard.type('12000');
  await expect(wallet.getByRole('alert')).toContainText('You have insufficient funds');
  // The typed 12,000 stays while the balance changes around it: 20,000 covers it, and the later
  // 5,000 doesn't. The second change happens on the confirmation screen, which must react as well.
  await putBalance(20_000n);
  await button(wallet, 'Preview').click();
  await expect(button(wallet, 'Confirm')).toBeEnabled();
  await putBalance(5000n);
  await expect(button(wallet, 'Confirm')).toBeDisabled();
  await expect(wallet.getByRole('alert').last()).toContainText('You have insufficient funds');
});

test('the maximum amount can still be sent after the fee has risen a little', async ({
  page: wallet,
  sandbox,
}) => {
  // On some chains a payment of a larger amount takes more gas.
  const estimate = { rpcMethod: 'eth_estimateGas' };
  // Estimating the smallest payment (value 0x1) gives 0x186a0 = 100,000 gas, and other payments
  // get 0x19a28 = 105,000, which is 5 % more. MAX must leave room for that difference.
  const least = { contains: '"value":"0x1"', json: { result: '0x186a0' } };
  await sandbox.addFault('/chains/2020', { ...estimate, ...least });
  await sandbox.addFault('/chains/2020', { ...estimate, json: { result: '0x19a28' } });
  await wallet.clock.install();
  await wallet.goto('/');
  await chooseRecipient(wallet);
  await button(wallet, 'MAX').click();
  await button(wallet, 'Preview').click();
  await expect(button(wallet, 'Confirm')).toBeEnabled();
  // Adds 3 × 10^9 to the node's current gas price. At 105,000 gas this makes the fee 0.000315 KEL
  // higher, and the maximum amount has to leave that much over.
  const price = BigInt(String(await sandbox.rpc(2020, 'eth_gasPrice')));
  // Raises only the medium fee. The slow fee stays below the one that MAX was calculated with.
  const set = { '/medium/gas_price': String(price + 3n * 10n ** 9n) };
  await sandbox.addFault('/manager/proxy/public/v1/kestrel/gas-suggestion', { set });
  // Listens before the clock moves, because the renewed request is sent while the clock runs.
  const renewed = wallet.waitForResponse(answer => answer.url().includes('gas-suggestion'));
  await wallet.clock.runFor(16_000);
  await renewed;
  // Runs the timers that follow the answer, so the button is checked after the new fee has been
  // taken into account.
  await wallet.clock.runFor(1000);
  await expect(button(wallet, 'Confirm')).toBeEnabled();
});
