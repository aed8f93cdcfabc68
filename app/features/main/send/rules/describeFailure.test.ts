/*
 * Checks which label stands for each failure. A refusal is worded by the token's standard, and a
 * missing failure means that the fee is unknown.
 */
import appLabels from 'app/design-system/labels/appLabels';
import { describeFailure } from './describeFailure';

const { unaffordable, wrongDecimals } = appLabels.requestErrors;
const { unknownFee, refusedByRecipient, refusedByToken, refusedByCollection } =
  appLabels.enterAmount;

// The `reason` in the first row must not reach the screen: the expected text is the fixed label
// alone.
test.each([
  ['erc20', { kind: 'refused', reason: '“Paused. Unlock at trap.example”' }, refusedByToken],
  ['erc721', { kind: 'refused' }, refusedByCollection],
  ['native', { kind: 'refused' }, refusedByRecipient],
  ['erc20', { kind: 'wrongDecimals' }, wrongDecimals],
  ['erc20', { kind: 'unaffordable' }, unaffordable],
  ['erc20', undefined, unknownFee],
] as const)('if an %s fails with %j, the screens show "%s"', (standard, failure, said) => {
  expect(describeFailure(failure, { standard })).toBe(said);
});
